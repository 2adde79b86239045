using static DravGame.CharacterHeadUI;

namespace DravGame;

/// <summary>Chooses the colours of the camps, and shows notices about the number of their kills.</summary>
public sealed partial class OverThrowBattle
{
    const int FirstKill = 20, FewMissing = 21, ManyKills = 22;

    /// <summary>Number of kills that a camp lacks for victory when a notice about it is shown.</summary>
    const int Missing = 5;

    /// <summary>Number of a camp's kills at which a notice about it is shown.</summary>
    const int Many = 10;

    public override TintType GetTintType(Character character) => character.IsMainChar ? TintType.Self : Tint(character.Camp, TintType.OBAlly);

    public override TintType GetCampTintType(int camp) => Tint(camp, TintType.Self);

    TintType Tint(int camp, TintType own) => GetCampInfo(camp)?.OBTeam switch
    {
        0 => own,
        1 => TintType.OBOrange,
        2 => TintType.OBPurple,
        _ => TintType.Enemy,
    };

    /// <summary>Shows notices about the camp that has just killed, if this camp leads alone.</summary>
    void InnerArchievement(CampInfo killer, int sender)
    {
        foreach (CampInfo other in camps)
            if (other != killer && other.KillCount >= killer.KillCount) return;
        if (killer.KillCount == 1) ShowNotice(FirstKill);
        if (AreFewMissing()) NoticeManager.Instance?.AddNotice(FewMissing, sender, AreFewMissing);
        if (killer.KillCount == Many) ShowNotice(ManyKills);

        bool AreFewMissing() => killer.KillCount + Missing == KillTotalCount;
        void ShowNotice(int notice) => NoticeManager.Instance?.AddNotice(notice, sender, NoticeType.Common);
    }
}
