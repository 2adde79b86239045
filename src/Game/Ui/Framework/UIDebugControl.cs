namespace DravGame;

/// <summary>Hides its object until a developer switches it on.</summary>
public class UIDebugControl : SceneComponent
{
    public override void OnCreated() => Object.Active = false;
}

/// <summary>Hides a row in the match's menu. The setting in that row exists only on other platforms.</summary>
public sealed class BattleSettingPlatform : UIDebugControl;
