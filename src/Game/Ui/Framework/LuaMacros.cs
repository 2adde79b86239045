namespace DravGame;

/// <summary>What scripts ask before they do something that only one platform has.</summary>
public static class LuaMacros
{
    public static bool PLATFORM_IOS => false;
    public static bool PLATFORM_ANDROID => true;
    public static bool Zendra_IOS => false;
    public static bool IOS_AUDIT => false;
}
