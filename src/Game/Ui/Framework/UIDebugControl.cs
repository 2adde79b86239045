namespace DravGame;

/// <summary>Hides itself until somebody switches it on.</summary>
public class UIDebugControl : SceneComponent
{
    public override void OnCreated() => Object.Active = false;
}

/// <summary>The same, for settings that other platforms have.</summary>
public sealed class BattleSettingPlatform : UIDebugControl;
