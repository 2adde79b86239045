using System.Collections.Generic;
using Engine.Sounds;

namespace DravGame;

/// <summary>Reminds players who have not chosen a talent for a long time. Waits until their hero is out of battle.</summary>
public sealed class UISelectBuffTeach : SceneComponent
{
    /// <summary>Seconds after which the player is reminded to choose a talent.</summary>
    public float showTipTime = 15;

    /// <summary>The map modes in which players are reminded to choose a talent.</summary>
    public List<int> enabledGameMode = [];

    public string tipSoundEvent = "";

    [Saved] SceneObject tipObject = null!;

    TableIOExp? talent;
    float talentShowUpTime;

    EventHandlers Heard => field ??= new(this) { { BattleEvents.TalentBuffUpdateUI, UpdatePendingTalent } };

    public override void OnCreated()
    {
        tipObject.Active = false;
        if (enabledGameMode.Contains(BattleEngine.Current?.MapConfig?.MapMode ?? 0)) Heard.Register();
    }

    public override void OnDestroyed() => Heard.Unregister();

    public override void OnFrame()
    {
        if (talent is null || tipObject.Active || Clock.GameTime - talentShowUpTime <= showTipTime) return;
        if (BattleEngine.Current?.GetFocusedCharacter() is not { IsOutOfBattle: true }) return;
        tipObject.Active = true;
        SoundPlayer.Once(tipSoundEvent);
    }

    void UpdatePendingTalent(TableIOExp? next)
    {
        if (next == talent) return;
        (talent, talentShowUpTime) = (next, Clock.GameTime);
        tipObject.Active = false;
    }
}
