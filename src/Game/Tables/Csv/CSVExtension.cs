using System.Collections.Generic;

namespace Ostra.CSV;

/// <summary>In which table each part of a weapon's settings stands.</summary>
public static class CSVExtension
{
    public static readonly string[] sWeaponSubKeys = ["LaunchableConfig", "ThrowableConfig", "AimingAssistConfig", "AOEConfig", "PushConfig"];
    public static readonly string[] sWeaponSubTables = ["WeaponLaunchable", "WeaponThrowable", "WeaponAimingAssist", "WeaponAOE", "WeaponPush"];

    public static Dictionary<string, string> sWeaponMapped { get; } = [];

    public static void DoMapped()
    {
        sWeaponMapped.Clear();
        for (int i = 0; i < sWeaponSubKeys.Length; i++) sWeaponMapped[sWeaponSubKeys[i]] = sWeaponSubTables[i];
    }
}
