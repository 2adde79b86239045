using System;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Text.RegularExpressions;
using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Engine.Content;
using Engine.Input;
using Engine.Scenes;
using Engine.Ui;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Battle.Mode;

/// <summary>
/// Every kind of step that a lesson can have, and every trigger, made from scene data. All steps take place in one match, one
/// after the other.
/// </summary>
public sealed class LessonNodeTests(LessonNodeTests.Lesson lesson) : IClassFixture<LessonNodeTests.Lesson>
{
    const int Patience = 250, Partner = 2, Opponent = 4, Mark = 30095;

    /// <summary>An empty action, for steps of a lesson that end when some time has passed.</summary>
    static readonly Action<Lesson> time = static _ => { };

    public static TheoryData<Step> Steps =>
    [
        // Lesson steps that change the match.
        new Step("<AttachPlayerBuff buffId='30095'/>") { Then = static lesson => lesson.Hero.FindBuff(Mark) is not null },
        new Step("<SpawnPlayer><player playerIndex='1' characterID='4' camp='1'/></SpawnPlayer>")
        { Then = static lesson => lesson.Match.GetPlayerCharacter(1)!.CharacterID == 4 },
        new Step("<PlayCeremony id='2'/>") { Then = static _ => World.Find("item_2") is not null },
        new Step("<StartSurvivalCircle/>"),
        new Step("<IoEvolution/>"),
        new Step("<OccupyModeConfig/><ChangeCtrSpeed newCtrSpeed='4' ctrCfg='.'/>")
        { Then = static lesson => lesson.Object.Get<OccupyModeConfig>()!.ControlIncreaseSpeed == VFixedPoint.Create(4) },
        new Step("<OccupyModeConfig/><ChangeOccupySpeed newSpeed='3' config='.'/>")
        { Then = static lesson => lesson.Object.Get<OccupyModeConfig>()!.OccupyIncreaseSpeedInControl == VFixedPoint.Create(3) },
        new Step("<MonsterRefleshActionNode delayRelease='0.5'/>") { Until = time },
        new Step("<SetAiActive index='2'/>") { Then = static lesson => lesson.Agent(Partner).IsActived },
        new Step("<MoveAi index='4' position='./There'/><object name='There' position='7 0 0'/>")
        { Then = static lesson => lesson.Agent(Opponent).TargetPos.x == VFixedPoint.Create(7) },
        new Step("<SetAIEnableActionNode><actors actorName='Late' enable='true'/></SetAIEnableActionNode>")
        {
            Until = static lesson => lesson.Match.GetPlayerCharacter(Opponent)!.CharacterName = "Late",
            Then = static lesson => lesson.Agent(Opponent).IsActived,
        },
        new Step("<SetAITargetActionNode targetObjectName='Late' position='./There'/><object name='There' position='5 0 0'/>")
        {
            Until = static lesson => lesson.Figure(Opponent).Name = "Late",
            Then = static lesson => lesson.Agent(Opponent).TargetPos.x == VFixedPoint.Create(5),
        },
        new Step("""
            <SetAgentAttackPositionActionNode targetName='Later' dontPassIfDidntFindTarget='true' targetPosition='./There'/>
            <object name='There' position='3 0 0'/>
            """)
        {
            Until = static lesson => lesson.Figure(Opponent).Name = "Later",
            Then = static lesson => lesson.Agent(Opponent).AttackUnit.AttackPosition.x == VFixedPoint.Create(3),
        },

        // Lesson steps that wait.
        new Step("<Waiting time='0.5'/>") { Until = time },
        new Step("<WaitingForActiveState targetObject='./Thing' targetState='true'/><object name='Thing' active='false'/>")
        { Until = static lesson => lesson.Part("Thing").Active = true },
        new Step("""
            <OrActionNode actionNodes='./Never, ./Thing'/>
            <object name='Never'><WaitingForLevel level='99'/></object>
            <object name='Thing'><WaitingForActiveState targetObject='.'/></object>
            """)
        { Until = static lesson => lesson.Part("Thing").Active = false },
        new Step("<WaitingForBuffAttached characterId='1' buffId='30083'/>")
        { Until = static lesson => lesson.Match.BuffMgr.AddBuff(null, lesson.Hero, 30083, 0, false) },
        new Step("<WaitingForDamagedWithBuff characterId='1' buffId='30095'/>")
        { Until = static lesson => BattleEvents.CharacterTakeDamage.Trigger(lesson.Hero, new Damage { Amount = VFixedPoint.One, Caster = lesson.Hero }) },
        new Step("<WaitingForClicked buttonPath='Key'/>") { Until = static lesson => Click(lesson.Arena.Hud!.Placement.Find("Key")!) },
        new Step("<WaitingForLevel level='1'/>"),
        new Step("<WaitingForItemPicked/>") { Until = static _ => BattleEvents.FinishPickingItem.Trigger(null!, false) },
        new Step("<WaitingForSkillReload skillId='121'/>") { Until = static lesson => lesson.Empty() },
        new Step("<EventMonitorActionNode messageType='PortalTrig'/>") { Until = static _ => BattleEvents.PortalTrig.Trigger(1) },
        new Step("<SkillMonitorActionNode skillID='102'/>")
        { Until = static lesson => BattleEvents.CharacterCastPositiveSkill.Trigger(lesson.Hero.GetSkillBySlot(2)!) },
        new Step("<BuffSelectActionNode/>") { Until = static _ => BattleEvents.BuffSelect.Trigger(null!, 0) },
        new Step("<MonsterKillActionNode delayCheck='0.5'/>") { Until = time },
        new Step("<WaitingForOccupyProgress progress='2'/>") { Until = static lesson => lesson.StandInTheCircle() },
        new Step("<WaitingForControlProgress progress='1'/>") { Until = static lesson => lesson.StandInTheCircle() },

        // Lesson steps that show something.
        new Step("<ItemKeyTextActionNode itemId='30019' text='./Text' stringID='Map.1317'/><rect name='Text'><LText/></rect>")
        { Then = static lesson => lesson.Part("Text").Get<LText>()!.Content == "" },
        new Step("<PerfabShowActionNode prefabs='./Thing' isShow='true' hideInAwake='true' delaySec='0.5'/><object name='Thing'/>")
        { Until = time, Then = static lesson => lesson.Part("Thing").Active },
        // A sign that the lesson hides behind the menu stays hidden when the menu closes, until the lesson shows it again.
        new Step("<PerfabShowActionNode prefabs='./Sign' delaySec='0.5'/><rect name='Sign'><TeachingEffectHideLogic/></rect>")
        {
            Until = static _ => MessageManager.DispatchMessage(MessageLocal.OpenSettingPanel),
            Then = static lesson =>
            {
                MessageManager.DispatchMessage(MessageLocal.CloseSettingPanel);
                bool wasHidden = !lesson.Part("Sign").Active;
                TeachingEffectHideLogic.Switch(lesson.Part("Sign"), true);
                return wasHidden && lesson.Part("Sign").Active;
            },
        },
        new Step("<PerfabShowWithTextInitActionNode texts='./Text' stringIDs='Map.1015'/><rect name='Text'><LText/></rect>")
        { Then = static lesson => lesson.Part("Text").Get<LText>()!.Content.StartsWith("Well done") },
        new Step("<PerfabShowWithImageInitActionNode uIimages='./Picture' images='Lesson/Storm'/><rect name='Picture'><Image/></rect>")
        { Then = static lesson => lesson.Part("Picture").Get<Image>()!.Sprite!.Name == "Storm" },
        new Step("<PlaySoundActionNode sndPaths='event:/Sounds/LevelUp'/>")
        { Then = static lesson => lesson.Arena.Run.Sounds.Exists(sound => sound.Path.EndsWith("LevelUp")) },
        new Step("<CameraShake duration='0.5' amplitude='0.1'/>") { Until = time },
        new Step("<FogOfWarVisibleActionNode show='false'/><PlayerDieTrigger index='5'/>") { Then = static _ => !FOWSystem.instance!.DisplayQuad!.Active },
        new Step("<SwitchCameraActionNode targetCameraName='Late camera' duration='0.5' blockOtherActions='true'/>")
        { Until = time, Then = static _ => World.Find("Late camera") is null && World.Find("Main Camera") is not null },
        new Step("<SetAnimatorTriggerActionNode><objects objectName='Nobody' triggerName='Show' delay='0.5'/></SetAnimatorTriggerActionNode>")
        { Until = time },
        new Step("""
            <SetGOPositionActionNode theObject='./Thing' targetPosition='./There'/>
            <object name='Thing'/>
            <object name='There' position='1 2 3'/>
            """)
        { Then = static lesson => lesson.Part("Thing").Placement.Position == new Vec3(1, 2, 3) },
        new Step("<SetPlayerVisibleActionNode visible='false' delay='0.5'/>")
        { Until = time, Then = static lesson => !lesson.Figure(0).Below<FigureView>()!.IsEnabled },
        new Step("<ToggleUiActionNode uiPaths='Key'/>")
        { Then = static lesson => lesson.Arena.Hud!.Placement.Find("Key") is null or { Object.Active: false } },
        new Step("<ToggleBigSkillActionNode skillUiPath='Joysticks/Canvas-Joysticks/Ultimate' isShow='true'/>")
        { Then = static lesson => lesson.Hero.Info.Energy > VFixedPoint.Create(100) },
        new Step("<ModalUiShow objectPath='Joysticks/Canvas-Joysticks/Skill 1' fxPath='Lessons/Pointer'/>")
        { Then = static _ => World.Find("EffectNode") is not null },
        new Step("<ModalUiHide/>") { Then = static _ => World.Find("EffectNode") is null },
        new Step("<JoystickPauseNode/>") { Then = static lesson => lesson.Paused == 1 },
        new Step("<JoystickRecoverNode/>") { Then = static lesson => lesson.Paused == 0 },
        new Step("<ShowImageActionNode img='Lesson/Storm' width='316' height='170'/>")
        { Until = static lesson => lesson.GoOn(), Then = static lesson => lesson.Paused == 0 },
        new Step("<HeroTeachTargetNode target='./Goal/Slider' isShow='true' delaySec='0.5'/><rect name='Goal' from='Lessons/Goal'/>")
        {
            Until = time,
            Then = static lesson =>
            {
                lesson.Arena.Run.Frames(30);
                return lesson.Part("Goal/Slider").Get<HeroTeachingTarget>()!.isShow;
            },
        },
        new Step("""
            <Chat3DActionNode blockOtherActions='true'><chats dialog='Map.1010' actor='Uncle'/></Chat3DActionNode>
            <rect name='Speaker' from='Lessons/Speaker'/>
            """)
        {
            Until = static lesson =>
            {
                lesson.Arena.Run.Frames(60);
                lesson.Arena.Run.Hold(2, Key.W);
            },
        },

        // Lesson steps that wait for a trigger.
        new Step("<AreaTrigger/><Waiting/>") { Until = static lesson => lesson.Object.Get<AreaTrigger>()!.OnEnter(lesson.Hero) },
        new Step("<ButtonClickedTrigger target='./Key'/><Waiting/><rect name='Key'><Button/></rect>")
        { Until = static lesson => Click(lesson.Part("Key").Placement) },
        new Step("<PlayerSkillTrigger skillId='121'/><Waiting/>") { Until = static lesson => lesson.Arena.Press(PlayedArena.Weapon) },
        new Step("<PlayerDieTrigger index='5'/><Waiting/>")
        { Until = static lesson => lesson.Match.GetPlayerCharacter(5)!.Die(lesson.Hero, null, Character.DieType.fall) },
    ];

    [Theory]
    [MemberData(nameof(Steps))]
    public void AStepEndsWhenItsConditionIsMet(Step step) => lesson.Try(step);

    [Fact]
    public void ASignDoesNotCoverTheBagOrTheLargeMap()
    {
        var sign = new SceneObject("Sign", new RectPlacement()).Add<Canvas>();
        sign.Object.Add<TeachingEffectHideLogic>();
        var panel = new SceneObject("Bag").Add<BackKey>();
        lesson.Arena.Run.Frames(2);
        Assert.True(sign.IsEnabled); // as beside the question about lighter graphics
        panel.IsLarge = true;
        lesson.Arena.Run.Frames(2);
        Assert.False(sign.IsEnabled);
        panel.Object.Destroy();
        lesson.Arena.Run.Frames(2);
        Assert.True(sign.IsEnabled);
        sign.Object.Destroy();
    }

    [Fact]
    public void NoKindOfStepIsForgotten() => Assert.Empty(typeof(BaseActionNode).Assembly.GetTypes()
        .Where(static type => !type.IsAbstract && (type.IsSubclassOf(typeof(BaseActionNode)) || typeof(ITrigger).IsAssignableFrom(type)))
        .Select(static type => type.Name)
        .Except(Steps.SelectMany(static row => Regex.Matches(row.Data.Data, @"(?<=<)\w+").Select(static name => name.Value))));

    /// <param name="Data">The components and child objects of the lesson step, as XML.</param>
    public sealed record Step(string Data)
    {
        /// <summary>Does what the lesson step waits for. Null: the step ends at once.</summary>
        public Action<Lesson>? Until { get; init; }

        /// <summary>Whether the lesson step has had its effect. Null: the test does not check it.</summary>
        public Func<Lesson, bool>? Then { get; init; }

        public override string ToString() => Data;
    }

    public sealed class Lesson : IDisposable
    {
        public Lesson()
        {
            BattleEvents.JoystickFreeMovePause.Register(() => Paused++);
            BattleEvents.JoystickFreeMoveRecover.Register(() => Paused--);
            new SceneObject("Late camera").Add<CameraView>();
            new SceneObject("Key", new RectPlacement()).Add<Button>().Placement.SetParent(Arena.Hud!.Placement, false);
        }

        public PlayedArena Arena { get; } = new(map: 12);

        /// <summary>The scene object of the lesson step that is tested.</summary>
        public SceneObject Object { get; private set; } = null!;

        /// <summary>How many pauses of the joysticks have not ended yet.</summary>
        public int Paused { get; private set; }

        public BattleEngine Match => Arena.Engine;
        public Character Hero => Arena.Hero;

        public void Dispose() => Arena.Dispose();

        public void Try(Step step)
        {
            Object = SceneObject.Copy(Pack(step.Data).Load<SceneObject>("Step")!);
            var node = Object.Get<BaseActionNode>()!;
            node.IsEnabled = false;
            bool isOn = false;
            Assert.Equal(step.Until is null, IsDone());
            step.Until?.Invoke(this);
            for (int i = 0; step.Until is not null && !IsDone(); i++)
            {
                Assert.True(i < Patience, "It waits for ever.");
                Arena.Run.Frames();
            }
            node.OnExit();
            Arena.Run.Frames();
            Assert.True(step.Then?.Invoke(this) != false, "It has no effect.");
            Object.Destroy();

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

        public SceneObject Part(string path) => Object.Placement.Find(path)!.Object;
        public SceneObject Figure(int player) => Match.GetPlayerCharacter(player)!.Actor!.Object;
        public AITutorialAgent Agent(int player) => Match.AIMgr.GetAgent<AITutorialAgent>(Match.GetPlayerCharacter(player)!.CharacterIndex)!;

        public void Empty()
        {
            SkillCondition weapon = Hero.GetSkillBySlot(1)!;
            weapon.Ammo!.CurAmmo = VFixedPoint.Zero;
            BattleEvents.MainPlayerSkillAmmoChange.Trigger(weapon);
        }

        public void GoOn()
        {
            Arena.Run.Frames(10);
            Arena.Run.Tap("GuiCamera/NoviceTeachingPanel/Canvas/Panel/Main");
        }

        public void StandInTheCircle()
        {
            World.Find("Map")!.Get<OccupyModeConfig>()!.OccupyIncreaseSpeed = VFixedPoint.Create(100);
            Hero.SetPosition(VInt3.zero);
        }

        static Bundle Pack(string step)
        {
            using var file = new MemoryStream();
            using (var archive = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
            {
                using var writer = new StreamWriter(archive.CreateEntry("templates/Step.xml").Open());
                writer.Write($"<object name='Step'>{step}</object>");
            }
            return Bundle.Open("steps", file.ToArray())!;
        }
    }

    static void Click(Placement key) => key.Object.Get<Button>()!.OnClick.Call();
}
