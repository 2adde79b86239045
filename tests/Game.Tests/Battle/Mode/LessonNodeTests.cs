using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Engine.Content;
using Engine.Motion;
using Engine.Scenes;
using Engine.Ui;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Battle;

/// <summary>Every kind of step that a lesson can have, and every trigger, made from scene data.</summary>
public sealed class LessonNodeTests : IDisposable
{
    const int Patience = 250, Partner = 2, Opponent = 4, Mark = 30095;

    /// <summary>Only time has to pass.</summary>
    static readonly Action time = static () => { };

    readonly PlayedArena arena = new(map: 12);
    readonly HashSet<Type> tried = [];
    SceneObject step = null!;

    BattleEngine Match => arena.Engine;
    Character Hero => arena.Hero;
    OccupyModeConfig Point => World.Find("Map")!.Get<OccupyModeConfig>()!;

    public void Dispose() => arena.Dispose();

    [Fact]
    public void EveryStepEndsWithWhatItIsFor()
    {
        int paused = 0;
        BattleEvents.JoystickFreeMovePause.Register(() => paused++);
        BattleEvents.JoystickFreeMoveRecover.Register(() => paused--);
        new SceneObject("Late camera").Add<CameraView>();

        // The scene data of a step; what it waits for, or nothing if it is done at once; what has come of it.
        (string Step, Action? End, Func<bool>? Outcome)[] steps =
        [
            // They change the match.
            ("<AttachPlayerBuff buffId='30095'/>", null, () => Hero.FindBuff(Mark) is not null),
            ("<SpawnPlayer><player playerIndex='1' characterID='4' camp='1'/></SpawnPlayer>", null, () => Match.GetPlayerCharacter(1)!.CharacterID == 4),
            ("<PlayCeremony id='2'/>", null, () => World.Find("item_2") is not null),
            ("<StartSurvivalCircle/>", null, null),
            ("<IoEvolution/>", null, null),
            ("<OccupyModeConfig/><ChangeCtrSpeed newCtrSpeed='4' ctrCfg='.'/>", null, () => step.Get<OccupyModeConfig>()!.ControlIncreaseSpeed == VFixedPoint.Create(4)),
            ("<OccupyModeConfig/><ChangeOccupySpeed newSpeed='3' config='.'/>", null, () => step.Get<OccupyModeConfig>()!.OccupyIncreaseSpeedInControl == VFixedPoint.Create(3)),
            ("<MonsterRefleshActionNode delayRelease='0.5'/>", time, null),
            ("<SetAiActive index='2'/>", null, () => Agent(Partner).IsActived),
            ("<MoveAi index='4' position='./There'/><object name='There' position='7 0 0'/>", null, () => Agent(Opponent).TargetPos.x == VFixedPoint.Create(7)),
            ("<SetAIEnableActionNode><actors actorName='Late' enable='true'/></SetAIEnableActionNode>", () => Match.GetPlayerCharacter(Opponent)!.CharacterName = "Late", () => Agent(Opponent).IsActived),
            ("<SetAITargetActionNode targetObjectName='Late' position='./There'/><object name='There' position='5 0 0'/>", () => Figure(Opponent).Name = "Late", () => Agent(Opponent).TargetPos.x == VFixedPoint.Create(5)),
            ("<SetAgentAttackPositionActionNode targetName='Later' dontPassIfDidntFindTarget='true' targetPosition='./There'/><object name='There' position='3 0 0'/>", () => Figure(Opponent).Name = "Later", () => Agent(Opponent).AttackUnit.AttackPosition.x == VFixedPoint.Create(3)),

            // They wait.
            ("<Waiting time='0.5'/>", time, null),
            ("<WaitingForActiveState targetObject='./Thing' targetState='true'/><object name='Thing' active='false'/>", () => Part("Thing").Active = true, null),
            ("<OrActionNode actionNodes='./Never, ./Thing'/><object name='Never'><WaitingForLevel level='99'/></object><object name='Thing'><WaitingForActiveState targetObject='.'/></object>", () => Part("Thing").Active = false, null),
            ("<WaitingForBuffAttached characterId='1' buffId='30083'/>", () => Match.BuffMgr.AddBuff(null, Hero, 30083, 0, false), null),
            ("<WaitingForDamagedWithBuff characterId='1' buffId='30095'/>", () => BattleEvents.CharacterTakeDamage.Trigger(Hero, new Damage { Amount = VFixedPoint.One, Caster = Hero }), null),
            ("<WaitingForClicked buttonPath='Key'/>", () => Click(arena.Hud!.Placement.Find("Key")!), null),
            ("<WaitingForLevel level='1'/>", null, null),
            ("<WaitingForItemPicked/>", () => BattleEvents.FinishPickingItem.Trigger(null!, false), null),
            ("<WaitingForSkillReload skillId='121'/>", Empty, null),
            ("<EventMonitorActionNode messageType='PortalTrig'/>", () => BattleEvents.PortalTrig.Trigger(1), null),
            ("<SkillMonitorActionNode skillID='102'/>", () => BattleEvents.CharacterCastPositiveSkill.Trigger(Hero.GetSkillBySlot(2)!), null),
            ("<BuffSelectActionNode/>", () => BattleEvents.BuffSelect.Trigger(null!, 0), null),
            ("<MonsterKillActionNode delayCheck='0.5'/>", time, null),
            ("<WaitingForOccupyProgress progress='2'/>", StandInTheCircle, null),
            ("<WaitingForControlProgress progress='1'/>", StandInTheCircle, null),

            // They show something.
            ("<ItemKeyTextActionNode itemId='30019' text='./Text' stringID='Map.1317'/><rect name='Text'><LText/></rect>", null, () => Part("Text").Get<LText>()!.Content == ""),
            ("<PerfabShowActionNode prefabs='./Thing' isShow='true' hideInAwake='true' delaySec='0.5'/><object name='Thing'/>", time, () => Part("Thing").Active),
            ("<PerfabShowWithTextInitActionNode texts='./Text' stringIDs='Map.1015'/><rect name='Text'><LText/></rect>", null, () => Part("Text").Get<LText>()!.Content.StartsWith("Well done")),
            ("<PerfabShowWithImageInitActionNode uIimages='./Picture' images='Lesson/Storm'/><rect name='Picture'><Image/></rect>", null, () => Part("Picture").Get<Image>()!.Sprite!.Name == "Storm"),
            ("<PlaySoundActionNode sndPaths='event:/Sounds/LevelUp'/>", null, () => arena.Run.Sounds.Exists(sound => sound.Path.EndsWith("LevelUp"))),
            ("<CameraShake duration='0.5' amplitude='0.1'/>", time, null),
            ("<FogOfWarVisibleActionNode show='false'/>", null, () => !FOWSystem.instance!.DisplayQuad!.Active),
            ("<SwitchCameraActionNode targetCameraName='Late camera' duration='0.5' blockOtherActions='true'/>", time, () => World.Find("Late camera") is null && World.Find("Main Camera") is not null),
            ("<SetAnimatorTriggerActionNode><objects objectName='Nobody' triggerName='Show' delay='0.5'/></SetAnimatorTriggerActionNode>", time, null),
            ("<SetGOPositionActionNode theObject='./Thing' targetPosition='./There'/><object name='Thing'/><object name='There' position='1 2 3'/>", null, () => Part("Thing").Placement.Position == new Vec3(1, 2, 3)),
            ("<SetPlayerVisibleActionNode visible='false' delay='0.5'/>", time, () => !Figure(0).Below<FigureView>()!.IsEnabled),
            ("<ToggleUiActionNode uiPaths='Key'/>", null, () => arena.Hud!.Placement.Find("Key") is null or { Object.Active: false }),
            ("<ToggleBigSkillActionNode skillUiPath='Joysticks/Canvas-Joysticks/Ultimate' isShow='true'/>", null, () => Hero.Info.Energy > VFixedPoint.Create(100)),
            ("<ModalUiShow objectPath='Joysticks/Canvas-Joysticks/Skill 1' fxPath='Lessons/Pointer'/>", null, () => World.Find("EffectNode") is not null),
            ("<ModalUiHide/>", null, () => World.Find("EffectNode") is null),
            ("<JoystickPauseNode/>", null, () => paused == 1),
            ("<JoystickRecoverNode/>", null, () => paused == 0),
            ("<ShowImageActionNode img='Lesson/Storm' width='316' height='170'/>", GoOn, () => paused == 0),
            ("<HeroTeachTargetNode target='./Goal/Slider' isShow='true' delaySec='0.5'/><rect name='Goal' from='Lessons/Goal'/>", time, () => Part("Goal/Slider").Get<HeroTeachingTarget>()!.isShow),
            ("<Chat3DActionNode blockOtherActions='true'><chats dialog='Map.1010' actor='Uncle'/></Chat3DActionNode><rect name='Speaker' from='Lessons/Speaker'/>", time, null),

            // They wait for a trigger.
            ("<AreaTrigger/><Waiting/>", () => step.Get<AreaTrigger>()!.OnEnter(Hero), null),
            ("<ButtonClickedTrigger target='./Key'/><Waiting/><rect name='Key'><Button/></rect>", () => Click(Part("Key").Placement), null),
            ("<PlayerSkillTrigger skillId='121'/><Waiting/>", () => arena.Press(PlayedArena.Weapon), null),
            ("<PlayerDieTrigger index='5'/><Waiting/>", () => Match.GetPlayerCharacter(5)!.Die(Hero, null, Character.DieType.fall), null),
        ];

        new SceneObject("Key", new RectPlacement()).Add<Button>().Placement.SetParent(arena.Hud!.Placement, false);
        Bundle data = Pack(steps.Select(static step => step.Step));
        for (int i = 0; i < steps.Length; i++) Try(data, i, steps[i]);
        Assert.Empty(AllKinds().Except(tried));
    }

    void Try(Bundle data, int number, (string Data, Action? End, Func<bool>? Outcome) row)
    {
        step = SceneObject.Copy(data.Load<SceneObject>($"Steps/{number}")!);
        var node = step.Get<BaseActionNode>()!;
        tried.UnionWith(step.All<SceneComponent>().Select(static part => part.GetType()));
        node.IsEnabled = false;
        bool isOn = false;
        Assert.True(IsDone() == row.End is null, row.Data);
        row.End?.Invoke();
        for (int i = 0; row.End is not null && !IsDone(); i++)
        {
            Assert.True(i < Patience, "Waits for ever: " + row.Data);
            arena.Run.Frames();
        }
        node.OnExit();
        arena.Run.Frames();
        Assert.True(row.Outcome?.Invoke() != false, "Without effect: " + row.Data);
        step.Destroy();

        bool IsDone()
        {
            if (!isOn && !node.CheckCondition()) return false;
            if (!isOn)
            {
                isOn = node.IsEnabled = true;
                node.OnEnter();
            }
            return node.Tick(Match.Dt);
        }
    }

    SceneObject Part(string path) => step.Placement.Find(path)!.Object;
    SceneObject Figure(int player) => Match.GetPlayerCharacter(player)!.Actor!.Object;
    AITutorialAgent Agent(int player) => Match.AIMgr.GetAgent<AITutorialAgent>(Match.GetPlayerCharacter(player)!.CharacterIndex)!;

    static void Click(Placement key) => key.Object.Get<Button>()!.OnClick.Call();

    void Empty()
    {
        SkillCondition weapon = Hero.GetSkillBySlot(1)!;
        weapon.Ammo!.CurAmmo = VFixedPoint.Zero;
        BattleEvents.MainPlayerSkillAmmoChange.Trigger(weapon);
    }

    void GoOn()
    {
        arena.Run.Frames(10);
        arena.Run.Tap("GuiCamera/NoviceTeachingPanel/Canvas/Panel/Main");
    }

    void StandInTheCircle()
    {
        Point.OccupyIncreaseSpeed = VFixedPoint.Create(100);
        Hero.SetPosition(VInt3.zero);
    }

    static Bundle Pack(IEnumerable<string> steps)
    {
        using var file = new MemoryStream();
        using (var archive = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
        {
            int number = 0;
            foreach (string step in steps)
            {
                using var writer = new StreamWriter(archive.CreateEntry($"templates/Steps/{number++}.xml").Open());
                writer.Write($"<object name='Step'>{step}</object>");
            }
        }
        return Bundle.Open("steps", file.ToArray())!;
    }

    static IEnumerable<Type> AllKinds() => typeof(BaseActionNode).Assembly.GetTypes()
        .Where(static type => !type.IsAbstract && (type.IsSubclassOf(typeof(BaseActionNode)) || typeof(ITrigger).IsAssignableFrom(type)));
}
