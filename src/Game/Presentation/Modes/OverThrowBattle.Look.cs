using static DravGame.CharacterHeadUI;

namespace DravGame;

// Chooses the colours of the camps, and shows notices about the number of their kills.
public sealed partial class OverThrowBattle
{
    const int FirstKill = 20, FewMissing = 21, ManyKills = 22;

    /// <summary>A notice is shown when a camp needs only this number of further kills to win.</summary>
    const int Missing = 5;

    /// <summary>A notice is shown when a camp has reached this number of kills.</summary>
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

    /// <summary>Shows notices about a camp that has just made a kill, if no other camp has as many kills.</summary>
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
