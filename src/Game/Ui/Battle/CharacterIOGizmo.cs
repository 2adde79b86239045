namespace DravGame;

/// <summary>The halo that shows a hero's growth.</summary>
public partial class CharacterIOGizmo : SceneComponent
{
    public static void PreLoad() { }
}
