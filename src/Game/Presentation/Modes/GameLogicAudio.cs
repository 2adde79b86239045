using System;
using Engine.Sounds;
using Kessbar;

namespace DravGame;

/// <summary>
/// Sounds that tell the player of this client how the match stands: the voice of the hero, the heartbeat outside the safe circle, the mood
/// of a survival match, and day and night.
/// </summary>
public sealed class GameLogicAudio : GameLogicBase
{
    const string HeartAndBreathEvent = "event:/UI/Battle_UI/UI_heartbeat", BattleBgmInSurviveMode = "event:/BGM/Servival_BGM_new",
        DayBgm = "event:/Ambient/amb_factory_daytime", NightBgm = "event:/Ambient/amb_factory_night",
        BgmParameterNameInSurviveMode = "SurvivalMood_Circle";

    /// <summary>Id of the hero whose voice depends on the gun in hand.</summary>
    const int TwoGuns = 25;

    /// <summary>Greatest share of health, from 0 to 1, at which the heartbeat is heard.</summary>
    static readonly VFixedPoint HpPercentThreshold = VFixedPoint.Create(0.8f);

    static readonly int[] supportedF0Weapons = [2501, 2521, 2541];

    TableBattleAudio? battleAudio;
    bool isMapBgmEnabled, hasPlayedFirst;
    int circleStage = -1, circleSubStage = -1;
    SoundInstance? eventInstance, eventDayNight, bgEventInstance;

    /// <summary>The hero whom the player had in the last frame, and whether that hero's ultimate was ready.</summary>
    (Character? Hero, bool IsCharged) before;

    /// <summary>Seconds until the hero's voice may be heard for the first time.</summary>
    float leftPlayStartAudioSec;

    /// <summary>Seconds of walking after which the hero's voice is heard again.</summary>
    float nextAudioSec;

    /// <summary>Seconds that the hero has walked since its last stop or its last words.</summary>
    float moveDuration;

    /// <summary>Seconds for which the hero has stood still.</summary>
    float standDuration;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        battleAudio = TableBattleAudioScriptable.Get()?.GetData(0);
        isMapBgmEnabled = !string.IsNullOrEmpty(engine.MapConfig?.BGM);
        BattleEvents.CharacterRevive.Register(OnCharacterRevive);
        BattleEvents.CharacterDie.Register(OnCharacterDie);
        BattleEvents.InBattleDayNightSwitch.Register(OnDayNightSwitch);
        MessageManager.RegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);
    }

    public override void OnDestroy()
    {
        Stop2DSound(ref eventInstance);
        Stop2DSound(ref eventDayNight);
        Stop2DSound(ref bgEventInstance);
        MessageManager.UnRegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);
        base.OnDestroy();
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        if (!Engine.RunWithScene || Engine.GetFocusedCharacter() is not { } hero) return;
        PlayUltimateAudio(hero);
        if (Engine.Mode == LevelMode.Survival)
        {
            PlayHeartAndBreathAudio(hero);
            HandleSurvieBgmSwitch(dt);
        }
        else PlayMoveAudio(dt.ToFloat, hero);
    }

    /// <summary>Plays a sound when the ultimate gets ready, together with the waves around its button.</summary>
    void PlayUltimateAudio(Character hero)
    {
        bool isCharged = hero is { Alive: true, IsBigSkillReady: true };
        if (isCharged && before == (hero, false)) SoundPlayer.Once("event:/UI/UltimateReady");
        before = (hero, isCharged);
    }

    /// <summary>Plays the hero's voice at the first step, after a rest, and now and then on a long way.</summary>
    void PlayMoveAudio(float dt, Character hero)
    {
        if (leftPlayStartAudioSec > 0)
        {
            leftPlayStartAudioSec -= dt;
            return;
        }
        if (!hero.MoveComp.IsWalking)
        {
            moveDuration = 0;
            standDuration += dt;
        }
        else if (!hasPlayedFirst || standDuration >= battleAudio?.StopSec || (moveDuration += dt) >= nextAudioSec)
        {
            hasPlayedFirst = true;
            PlayMoveRandomAudio(hero);
        }
        else standDuration = 0;
    }

    void PlayMoveRandomAudio(Character hero)
    {
        TriggerSfx(hero, hero.Info.SkinInfo?.MoveAudioEvent, null);
        moveDuration = standDuration = 0;
        if (battleAudio is { } row) nextAudioSec = Chance.Range(row.MoveRandomMin, Math.Max(row.MoveRandomMin + 1, row.MoveRandomMax));
    }

    /// <summary>Plays a sound of a hero. Without a position it is as loud as at the listener.</summary>
    static void TriggerSfx(Character target, string? sound, Vec3? position)
    {
        if (string.IsNullOrEmpty(sound)) return;
        SoundInstance instance = SoundPlayer.Make(sound);
        instance.Position = position;
        if (target.CharacterID == TwoGuns)
            instance.SetParameter("F0_state", target.GetSkillBySlot(Character.MainSkillSlot) is { } gun ? Array.IndexOf(supportedF0Weapons, gun.SkillID) : 0);
        instance.Start();
        instance.Release();
    }

    /// <summary>Plays the heartbeat while the hero is outside the safe circle and has lost health.</summary>
    void PlayHeartAndBreathAudio(Character hero)
    {
        bool isInNeed = hero.Alive && hero.HpPercent <= HpPercentThreshold && Engine.BuffMgr.IsCharacterHasBuff(hero, SurvivalCircle.OutCircleId);
        if (isInNeed) Play2DSound(ref eventInstance, HeartAndBreathEvent, "Life_Last", hero.HpPercent.ToFloat);
        else Stop2DSound(ref eventInstance);
    }

    /// <summary>Adapts the music to the stage of the safe circle, unless the map has its own music.</summary>
    void HandleSurvieBgmSwitch(VFixedPoint dt)
    {
        if (isMapBgmEnabled || MapDataHolder.Instance.Live()?.GetMapEvent<SurvivalCircle>(EventType.SurvivalCircle) is not { } circle) return;
        if (bgEventInstance is null)
        {
            // The music of survival matches replaces the one with which all matches begin.
            LuaHelper.GetMusicManager()?.GetStudioEmitter().Stop(fades: true);
            Play2DSound(ref bgEventInstance, BattleBgmInSurviveMode, BgmParameterNameInSurviveMode, 0);
        }
        if (dt * Engine.Ticks < VFixedPoint.Create(circle.StartTime) || (circle.Stage, circle.SubStage) == (circleStage, circleSubStage)) return;
        (circleStage, circleSubStage) = (circle.Stage, circle.SubStage);
        Play2DSound(ref bgEventInstance, BattleBgmInSurviveMode, BgmParameterNameInSurviveMode, circleStage + circleSubStage + 1);
    }

    void OnCharacterRevive(Character character)
    {
        if (!character.IsMainChar) return;
        PlayMoveRandomAudio(character);
        TriggerSfx(character, character.Info.SkinInfo?.RebirthAudio, character.Position.vec3);
    }

    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? dealer)
    {
        if (Engine.MapScript is SurvivalMode || killer is null) return;
        if (dead.IsMainChar) TriggerSfx(dead, dead.Info.SkinInfo?.DeadAudio, dead.Position.vec3);
        if (killer.IsMainChar && dead.Type == CharacterType.Player) TriggerSfx(killer, killer.Info.SkinInfo?.KillAudio, killer.Position.vec3);
    }

    void OnDayNightSwitch(int night)
    {
        if (isMapBgmEnabled) return;
        Stop2DSound(ref eventDayNight);
        Play2DSound(ref eventDayNight, night != 0 ? NightBgm : DayBgm, "", 0);
    }

    void OnLoadingStatusChange(Message message)
    {
        if (MainLoop.Instance?.ctrl.CurrProcType == E_ProcType.PROC_GAME && !message.GetParam<bool>(0))
            leftPlayStartAudioSec = battleAudio?.DelayAfterStart.ToFloat ?? 0;
    }

    /// <summary>Starts a sound that has no position if it is not playing yet, and sets its parameter.</summary>
    static void Play2DSound(ref SoundInstance? instance, string path, string parameter, float value)
    {
        instance ??= SoundPlayer.Start(path);
        if (parameter != "") instance.SetParameter(parameter, value);
    }

    static void Stop2DSound(ref SoundInstance? instance)
    {
        if (instance is { IsValid: true })
        {
            instance.Stop();
            instance.Release();
        }
        instance = null;
    }
}
