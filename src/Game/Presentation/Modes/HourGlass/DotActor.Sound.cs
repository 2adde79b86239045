using DravGame.Framework;
using Engine.Sounds;
using Kessbar;

namespace DravGame;

// The sounds of the cargo that the camps fight for.
public sealed partial class DotActor
{
    public string InitSound = "Sounds/audio_Occupy_Success01", FallingSound = "Sounds/audio_Box_Down01", FallFinishSound = "Sounds/audio_Box_Down02";

    /// <summary>Sound while only the player's own camp stands at the cargo.</summary>
    public string SelfMusic = "Sounds/audio_Occuping_Self01";

    /// <summary>Sound while only the enemies stand at the cargo.</summary>
    public string EnemySound = "Sounds/audio_Occuping_Enemy01";

    /// <summary>Sound when a camp has scored.</summary>
    public string OccupySound = "event:/Skill/audio_Occupy_Success01";

    AudioCtrl? audioBox, loopAudioBox;
    bool isaudioFalling;

    public override void OnFirstFrame()
    {
        audioBox = LuaHelper.GetMusicManager()?.CreateSePlayer();
        loopAudioBox = LuaHelper.GetMusicManager()?.CreateSePlayer();
    }

    public void PlayAudio(string name, bool loop)
    {
        if (loop) StopAudio();
        (loop ? loopAudioBox : audioBox)?.PlaySoundEvent(name);
    }

    public void StopAudio() => loopAudioBox?.Stop();

    void PlayFall(DotState state)
    {
        if (state == DotState.Falling && !isaudioFalling) PlayAudio(FallingSound, true);
        else if (state == DotState.Falled && isaudioFalling) PlayAudio(FallFinishSound, false);
        else return;
        isaudioFalling = !isaudioFalling;
    }

    void PlayCapture(Character? listener)
    {
        if (fatherDot is not { FallState: DotState.Falled }) return;
        CampType there = fatherDot.CampStatusInAreaPoint;
        if (there is CampType.None or CampType.Both) StopAudio();
        else PlayAudio(listener?.Camp == (int)there ? SelfMusic : EnemySound, true);
    }

    void PlayScore(CampType camp)
    {
        SoundInstance sound = SoundPlayer.Start(OccupySound);
        sound.SetParameter("belonging", IsMine(camp) ? 0 : 1);
        sound.Release();
    }

    /// <summary>Returns the sound players to their pool, also when the match is left before its end.</summary>
    public override void OnDestroyed() => GiveBackAudio();

    void GiveBackAudio()
    {
        LuaHelper.GetMusicManager()?.ReleaseSePlayer(audioBox);
        LuaHelper.GetMusicManager()?.ReleaseSePlayer(loopAudioBox);
        (audioBox, loopAudioBox) = (null, null);
    }

    static bool IsMine(CampType camp) => BattleEngine.Current?.GetFocusedCharacter()?.Camp == (int)camp;
}
