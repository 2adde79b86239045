using System.Collections.Generic;
using Engine.Sounds;

namespace DravGame;

/// <summary>Reminds a player who has long had a talent to choose, once nobody fights him.</summary>
public sealed class UISelectBuffTeach : SceneComponent
{
    /// <summary>Seconds that an offer may wait.</summary>
    public float showTipTime = 15;

    /// <summary>The map modes in which it speaks.</summary>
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
