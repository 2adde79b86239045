namespace DravGame;

/// <summary>Hides its object until a developer switches it on.</summary>
public class UIDebugControl : SceneComponent
{
    public override void OnCreated() => Object.Active = false;
}

/// <summary>Hides a row of the match's menu with a setting that only other platforms have.</summary>
public sealed class BattleSettingPlatform : UIDebugControl;
