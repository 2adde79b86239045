using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Engine.Running;
using Engine.Scenes;
using Engine.Sounds;
using Game.Tests.Content;
using Wendar;
using Xunit;
using static DravGame.Framework.MusicManager.eAudioType;

namespace Game.Tests.Presentation;

public sealed class MusicTests : IDisposable
{
    readonly Headless run;
    readonly MusicManager music;

    public MusicTests()
    {
        StaticState.Reset();
        run = Headless.Start(ContentFolder.Path);
        music = new SceneObject("Music").Add<MusicManager>();
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    [Fact]
    public void LoadingIsSilentAndThenAllIsAsBefore()
    {
        music.SetVolume(AT_BGM, 0.6f);
        music.SetVolume(AT_SE, 0);
        Assert.Equal((0.6f, 0, false, true), (Bus("Migrate_Music"), Bus("SFX"), music.GetMute(AT_BGM), music.GetMute(AT_SE)));
        music.DisableVoice();
        Assert.InRange(Bus("BGM"), 0, 0.001f);

        // While all sound is off, the menu shows the volumes that the player has set, and can change them.
        Assert.Equal((0.6f, 0), (music.GetVolume(AT_BGM), music.GetVolume(AT_SE)));
        music.SetVolume(AT_SE, 1);
        Assert.InRange(Bus("Migrate_SFX"), 0, 0.001f);
        music.Restore();
        Assert.Equal((0.6f, 1), (Bus("BGM"), Bus("SFX")));

        run.Expect("Out of range!");
        music.SetVolume(2, 1);
        Assert.Equal(0, music.GetVolume(2));
    }

    [Fact]
    public void OnePieceOfMusicFollowsTheOther()
    {
        music.PlayMusic("BGM/Battle_BGM", true);
        music.SetParameter("control_level", 0.5f);
        Assert.Equal(0.5f, music.GetStudioEmitter().Instance!.Parameter("control_level"));
        music.PlayMusic("", true);
        run.Frames();
        music.PlayMusic("event:/BGM/audio_Loading", true);
        run.Frames();
        Assert.Equal(["event:/BGM/Battle_BGM start", "event:/BGM/audio_Loading start", "event:/BGM/Battle_BGM end"],
            run.Sounds.Select(note => $"{note.Path} {note.Action}"));
    }

    [Fact]
    public void AReleasedSoundPlayerFadesOutAndServesOneUserAtATime()
    {
        AudioCtrl first = music.CreateSePlayer();
        SoundEmitter emitter = first.PlaySoundEvent("Sounds/audio_Occuping_Self01")!;
        music.ReleaseSePlayer(first);
        run.Frames(2);
        Assert.True(emitter.IsPlaying);
        Assert.InRange(emitter.Volume, 0.5f, 0.95f);
        music.ReleaseSePlayer(first);
        run.Frames(6);
        Assert.False(emitter.IsPlaying);

        Assert.Same(first, music.CreateSePlayer());
        Assert.NotSame(first, music.CreateSePlayer());
        first.PlaySoundEvent("Sounds/audio_Occuping_Self01");
        run.Frames(10);
        Assert.Equal((true, 1), (emitter.IsPlaying, emitter.Volume));

        // All players of sound effects go back to their pool at once, while one of them fades out.
        music.ReleaseSePlayer(first);
        run.Frames();
        music.UnSpawnAllSePlayer();
        AudioCtrl[] players = [.. Enumerable.Range(0, 3).Select(_ => music.CreateSePlayer())];
        Assert.Equal(3, players.Distinct().Count());
        first.PlaySoundEvent("Sounds/audio_Occuping_Self01");
        run.Frames(10);
        Assert.True(emitter.IsPlaying);
    }

    [Fact]
    public void TheCargoFallsSilentWhenItsMatchIsLeft()
    {
        var cargo = new SceneObject("Cargo").Add<DotActor>();
        run.Frames();
        cargo.PlayAudio(cargo.SelfMusic, true);
        cargo.Object.Destroy();
        run.Frames(10);
        Assert.Equal(["start", "end"], run.Sounds.Select(note => note.Action));
    }

    [Fact]
    public void ASoundGoesOnAfterAFadeToAVolumeAboveZero()
    {
        AudioCtrl player = music.CreateSePlayer();
        SoundEmitter emitter = player.PlaySoundEvent("Sounds/audio_Occuping_Self01")!;
        player.Volume = 0.8f;
        bool hasEnded = false;
        player.Fade(-1, 0.4f, 0.1f, 0.2f, () => hasEnded = true);
        run.Frames(10);
        Assert.Equal((0.4f, true, false), (emitter.Volume, emitter.IsPlaying, hasEnded));
        player.Fade(-1, 0, 0, 0.2f, () => hasEnded = true);
        run.Frames(2);
        player.Stop();
        run.Frames(10);
        Assert.False(hasEnded);
    }

    [Fact]
    public void HeroesHaveNumbersForTheirSounds()
    {
        ClientDataBase.TableContent.Current = new ClientDataBase.TableContent(ContentFolder.Path);
        Assert.Equal(ZolvEnums.SoundCharacterClassIndex.Commando, ZolvEnums.CharIDToIdxConventor[1]);
        Assert.Equal(ZolvEnums.SoundCharacterClassIndex.Shotgunner, ZolvEnums.CharIDToIdxConventor[4]);
        Assert.Equal(ZolvEnums.WallTags.GLASS, ZolvEnums.WallTagsStr["WallTags_GLASS"]);
    }

    static float Bus(string name) => SoundPlayer.Bus("vca:/" + name)!.Volume;
}
