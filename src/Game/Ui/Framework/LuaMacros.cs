namespace DravGame;

/// <summary>Tells scripts on which platform they run.</summary>
public static class LuaMacros
{
    public static bool PLATFORM_IOS => false;
    public static bool PLATFORM_ANDROID => true;
    public static bool Zendra_IOS => false;
    public static bool IOS_AUDIT => false;
}
