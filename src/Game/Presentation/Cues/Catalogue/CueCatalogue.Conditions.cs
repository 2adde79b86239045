/*
 * Lets a cue choose its steps by the state of its owner, target or skill. If and Either test a
 * predicate when they begin and pass their start time on to the chosen steps.
 */
using System;

namespace DravGame;

// Steps of cues that depend on conditions, and the conditions.
public abstract partial class CueCatalogue
{
    /// <summary>
    /// Group collects the pieces of all steps, so they are declared even when the condition fails.
    /// </summary>
    protected static CueStep If(Predicate<ListedCue> condition, params CueStep[] steps) => Group((cue, time) =>
    {
        // Tested at once, even under a delay: At(0.3f, If(...)) tests now and hands on 0.3,
        // whereas Later postpones the test too.
        if (!condition(cue)) return;
        foreach (CueStep step in steps) step.Begin(cue, time);
    }, steps);

    protected static CueStep Either(Predicate<ListedCue> condition, CueStep yes, CueStep no) =>
        Group((cue, time) => (condition(cue) ? yes : no).Begin(cue, time), yes, no);

    /// <summary>
    /// A missing owner or target makes the conditions that read it false.
    /// </summary>
    protected static readonly Predicate<ListedCue>
        IsMain = static cue => cue.Info.Owner is { IsMainChar: true },
        IsVital = static cue => cue.Info.IsVital,
        IsHeadShot = static cue => cue.Info.IsHeadShot,
        IsFriendly = static cue => cue.Func.IsFocuesedCharCamp(),
        IsDetailed = static cue => cue.Func.GetLODLvevel() != 1,
        HasActor = static cue => cue.Info.Owner?.Actor.Live() is not null,
        HasStruckActor = static cue => cue.Info.TargetCharacter?.Actor.Live() is not null,
        IsMainWeaponInHand = static cue => cue.Info.Owner?.GetSkillBySlot(Character.MainSkillSlot) is { DefaultSlot: Character.MainSkillSlot };

    protected static Predicate<ListedCue> Not(Predicate<ListedCue> condition) => cue => !condition(cue);
    /// <summary>
    /// Without a skin the ID is null, which equals no id, not even 0.
    /// </summary>
    protected static Predicate<ListedCue> WearsSkin(int id) => cue => cue.Info.Owner?.Info?.SkinInfo?.ID == id;
    protected static Predicate<ListedCue> IsNoted(string key) => cue => cue.Func.GetData<bool>(key);

    protected static Predicate<ListedCue> HasBuff(int id) => cue => cue.FindBuff(id) is not null;
}
