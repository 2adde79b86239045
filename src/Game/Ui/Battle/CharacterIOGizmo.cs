namespace DravGame;

/// <summary>The halo that shows a hero's growth.</summary>
public partial class CharacterIOGizmo : PoolCtrl
{
    public static void PreLoad() { }

    /// <summary>Lies under that actor; under none to let go.</summary>
    public void SetActor(CharacterActor? actor) { }

    public void UpdateIOGizmo() { }
}
