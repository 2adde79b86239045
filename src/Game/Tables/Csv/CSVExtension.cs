using System.Collections.Generic;

namespace Ostra.CSV;

/// <summary>Names the table in which each part of a weapon's configuration is stored.</summary>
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
