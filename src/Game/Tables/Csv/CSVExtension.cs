using System.Collections.Generic;

namespace Ostra.CSV;

/// <summary>Maps the parts of a weapon's configuration to the tables that contain them.</summary>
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
