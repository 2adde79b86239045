using System.Collections.Generic;
using Engine.Sounds;
using Kessbar;

namespace DravGame;

// Plays the sounds of the fight for the control point, and shows a notice when another camp holds the point.
public partial class OccupyMode
{
    const string mSelfPercentSound = "event:/Sounds/audio_Occuping_Self01", mEnemyPercentSound = "event:/Sounds/audio_Occuping_Enemy01",
        mControlerChangeEventPath = "event:/UI/UI_occupy_success", mOccupyEventPath = "event:/UI/Zhandian_UI/UI_occupying";

    const int ControlNotice = 101, ControlHint = 422;

    SoundInstance? selfPercentEventInstance, enemyPercentEventInstance, controllerEventInstance, occupyEventInstance;

    /// <summary>Camp that stood at the control point when the sounds were last updated. A sound is played when another camp stands there.</summary>
    CampType toldCamp;

    /// <summary>Camp that held the control point when the sounds were last updated. A sound is played when another camp holds it.</summary>
    CampType toldHolder;

    static bool IsSilent => Lockstep.Instance.State == LockstepState.Reconnect;

    void UpdateSounds()
    {
        if (toldCamp != CurrentCampInArea) PlayOccupyEvent(toldCamp = CurrentCampInArea);
        if (toldHolder != ControlCampType) PlayControllerEvent(toldHolder = ControlCampType);
        UpdateProgressSound();
    }

    void StopSounds()
    {
        StopSound(ref occupyEventInstance);
        StopSound(ref selfPercentEventInstance);
        StopSound(ref enemyPercentEventInstance);
        StopSound(ref controllerEventInstance);
    }

    void PlayOccupyEvent(CampType camp)
    {
        StopSound(ref occupyEventInstance);
        if (camp == CampType.Both && !IsSilent) occupyEventInstance = SoundPlayer.Start(mOccupyEventPath);
    }

    void PlayControllerEvent(CampType camp)
    {
        StopSound(ref controllerEventInstance);
        if (IsSilent) return;
        controllerEventInstance = SoundPlayer.Start(mControlerChangeEventPath);
        controllerEventInstance.SetParameter("belonging", IsMyCamp(camp) ? 0 : 1);
        List<Character> takers = GetCampPlayersInArea(camp);
        if (takers.Count > 0)
            NoticeManager.Instance?.AddNotice(ControlNotice, takers[Chance.Range(0, takers.Count)].PlayerIndex, NoticeType.Common);
        if (IsMyCamp(camp)) BattleEvents.FirstTeachTips.Trigger(BattleFirstTeach.FirstTeachType.Team_OccpyDot, ControlHint);
    }

    /// <summary>Plays the sound of a camp's progress at the control point. The music rises with the control of the player's own camp.</summary>
    void UpdateProgressSound()
    {
        if (Stage is not (OccupyModeStageType.Occupy or OccupyModeStageType.Control)) return;
        VFixedPoint progress = CurrentCampInArea switch
        {
            CampType.Camp1 => occupyProcess1,
            CampType.Camp2 => occupyProcess2,
            _ => Full,
        };
        if (!IsSilent) PlaySound(CurrentCampInArea, progress);
        if (Stage == OccupyModeStageType.Control) LuaHelper.GetMusicManager()?.SetParameter("control_level", Control(MyCamp));
    }

    void PlaySound(CampType camp, VFixedPoint progress)
    {
        bool isRising = progress < Full, isMine = IsMyCamp(camp);
        if (!isRising || !isMine) StopSound(ref selfPercentEventInstance);
        if (!isRising || isMine) StopSound(ref enemyPercentEventInstance);
        if (!isRising) return;
        if (isMine) selfPercentEventInstance ??= SoundPlayer.Start(mSelfPercentSound);
        else enemyPercentEventInstance ??= SoundPlayer.Start(mEnemyPercentSound);
    }

    static void StopSound(ref SoundInstance? sound)
    {
        if (sound is { IsValid: true })
        {
            sound.Stop(fades: true);
            sound.Release();
        }
        sound = null;
    }
}
