using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Ui.Battle;

public sealed class NewbieTutorialTests
{
    [Fact]
    public void TheFirstSkillBringsTheWeaponAndWalking()
    {
        using var arena = new PlayedArena(map: 10);
        SceneObject[] controls =
            [World.Find(PlayedArena.Skill1)!, World.Find(PlayedArena.Weapon)!.Placement.Parent!.Object, World.Find(PlayedArena.Move)!];
        foreach (SceneObject control in controls) control.Active = false;
        for (int frame = 0; frame < 600 && !controls[0].Active; frame++)
        {
            NewbieTutorialUI.instance.Live()?.SwitchToRealSkill1();
            arena.Run.Frames();
        }
        Assert.All(controls, static control => Assert.True(control.Active));
    }
}
