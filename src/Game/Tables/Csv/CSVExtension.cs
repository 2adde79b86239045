using System.Collections.Generic;

namespace Ostra.CSV;

/// <summary>In which table each part of a weapon's settings stands.</summary>
public static class CSVExtension
{
    static readonly string[] weaponSubKeys = ["LaunchableConfig", "ThrowableConfig", "AimingAssistConfig", "AOEConfig", "PushConfig"];
    static readonly string[] weaponSubTables = ["WeaponLaunchable", "WeaponThrowable", "WeaponAimingAssist", "WeaponAOE", "WeaponPush"];

    public static Dictionary<string, string> sWeaponMapped { get; } = [];

    public static void DoMapped()
    {
        sWeaponMapped.Clear();
        for (int i = 0; i < weaponSubKeys.Length; i++) sWeaponMapped[weaponSubKeys[i]] = weaponSubTables[i];
    }
}
