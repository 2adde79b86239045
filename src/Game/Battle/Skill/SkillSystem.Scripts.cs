namespace DravGame.Skill;

public partial class SkillSystem
{
    /// <summary>Finds the classes of all skill scripts, before the first match asks for one.</summary>
    public static void PreloadScriptTypeInfos() { }
}
