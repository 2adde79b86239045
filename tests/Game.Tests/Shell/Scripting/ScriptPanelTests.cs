using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Input;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Content;
using Kessbar;
using Pellmar;
using Xunit;

namespace Game.Tests.Shell.Scripting;

/// <summary>Operates the client's own panels and their scripts by finger and keys.</summary>
public sealed class ScriptPanelTests : IDisposable
{
    const string Question = "GuiCamera/PopupPanel/Canvas/";

    readonly Headless run;
    readonly List<string> answers = [];

    public ScriptPanelTests()
    {
        StaticState.Reset();
        run = Headless.Start(ContentFolder.Path);
        TableContent.Current = new TableContent(ContentFolder.Path);
        StartEntrance.OpenWithoutSignIn(() => run.Frames());
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    public static TheoryData<string, object> Wishes => new()
    {
        { "return panels.ResManager:LoadAsset('Prefabs/UI/PopupPanel') ~= nil and panels.NetManager == LuaHelper.GetNetManager()", true },
        { "local n = 0 panels.TimerManager:Later(0, function() n = n + 1 end, 1) return function() return n end", 3 },
        { "local got panels.ThreadManager:Download('file:///no/such', function(bytes) got = bytes == nil end) return function() return got end", true },
        { "local pool = panels.ObjPoolManager:CreatePool('a') pool:Release('x') return pool:Get() .. panels.ObjPoolManager:GetPool('a').countInactive", "x0" },
        { """
          local got = false
          MessageManager.RegistMessage(MessageLocal.SelectServer, function() got = true end)
          panels.facade:SendMessageCommand('DispatchMessage', MessageLocal.SelectServer)
          return got
          """, true },
    };

    [Theory, MemberData(nameof(Wishes))]
    public void ScriptsFindTheServicesMadeForThem(string script, object expected)
    {
        object? found = Util.CallMethod("Try", ["local panels = LuaHelper.GetPanelManager() " + script])?[0];
        run.Frames(3, 1);
        if (found is LuaFunction later) found = later.Ask<object>();
        Assert.Equal(expected, found);
    }

    [Fact]
    public void AClickNeedsAPartOfItsName()
    {
        const string script =
            "local panel, view = Panel('Odd', {}) function panel.clicks.agian() end return select(2, pcall(view.Awake, SceneObject.New('Odd')))";
        Assert.Equal("Odd.lua has clicks.agian, but no part of that name", Util.CallMethod("Try", [script])?[0]);
    }

    [Fact]
    public void QuestionsWaitForOneAnotherAndForTheScene()
    {
        Ask("one", () => Ask("last"));
        Ask("two");
        PopupQuestion open = Ask("three"), waiting = Ask("four");
        Press("one", "Button_OK");
        Press("two", "Button_Cancel");
        run.Frames(10);
        DravUIManager.Instance.TakeBack(waiting);
        DravUIManager.Instance.IsLoading = true;
        DravUIManager.Instance.TakeBack(open);
        run.Frames();
        AssertNoneIsOpen();
        DravUIManager.Instance.IsLoading = false;
        Press("last", "Button_OK");
        run.Frames();
        AssertNoneIsOpen();
        Assert.Equal(["last"], answers);
        Assert.Equal(0, LuaHelper.GetPanelManager()!.actionCount);
    }

    [Fact]
    public void AQuestionThatLeadsOutReplacesTheOthersAndOutlivesTheScene()
    {
        Ask("one");
        Ask("two");
        DravUIManager.Instance.OpenPopupPanelBase("out", "", () => answers.Add("out"), leadsOut: true);
        DravUIManager.Instance.SwitchToIntroScene();
        run.Frames(10);
        Press("out", "Button_OK");
        run.Frames();
        AssertNoneIsOpen();
        Assert.Equal(["out"], answers);
    }

    [Fact]
    public void EnterPressedAgainAndAgainAnswersOneQuestion()
    {
        Ask("one");
        Ask("two");
        run.Frames(10);
        for (int i = 0; i < 20; i++) run.Hit(Key.Enter);
        Assert.Equal(["one"], answers);
        run.Frames(20);
        run.Hit(Key.Enter);
        Assert.Equal(["one", "two"], answers);
    }

    [Fact]
    public void ARoomClosesOtherScreensButNoQuestions()
    {
        foreach (string panel in new[] { "SettingCtrl", "HeroOverviewCtrl" }) Util.CallMethod(panel, "Awake", []);
        Ask("one");
        LuaHelper.GetPanelManager()!.CreateRoomMatchPanel();
        Assert.Equal("PopupPanel", Assert.Single(DravUIManager.Instance.m_panels).Name);
    }

    [Fact]
    public void ANoticeIsNotToldAgainBeforeItIsRead()
    {
        for (int i = 0; i < 3; i++)
            foreach (string notice in new[] { "full", "late" }) DravUIManager.Instance.OpenPopupPanelBase("", notice);
        Press("full", "Button_OK");
        Press("late", "Button_OK");
        run.Frames();
        AssertNoneIsOpen();
    }

    [Fact]
    public void ANoticeOfAScriptStaysUntilItIsConfirmed()
    {
        Util.CallMethod("HeroOverviewCtrl", "Awake", []);
        LuaHelper.GetPanelManager()!.CreatePopupPanel("Closed today");
        run.Frames();
        Assert.Contains("\"Closed today\"", run.Picture.ToText());
        DravUIManager.Instance.UIRoot!.Children[^1].Object.Name = "PopupPanel";
        run.Tap(Question + "Button_OK");
        run.Frames();
        Assert.DoesNotContain("Closed today", run.Picture.ToText());
    }

    [Theory]
    [InlineData(3, "Button_OK", 0)]
    [InlineData(3, "Button_Cancel", 1)]
    [InlineData(4, "Button_OK", 0)]
    public void TheMainButtonOfAQuestionToLeaveMeansStaying(int kind, string key, int left)
    {
        DravUIManager.Instance.OpenPopupPanelBase("Leave?", "", () => answers.Add("left"), kind);
        run.Frames(10);
        run.Tap(Question + key);
        run.Frames();
        Assert.Equal(left, answers.Count);
        AssertNoneIsOpen();
    }

    [Fact]
    public void ADialogGoesOnLineByLine()
    {
        DravUIManager.Instance.OpenDialogPanelBase("Hattie", "first",
            () => DravUIManager.Instance.OpenDialogPanelBase("Hattie", "second", null, false, 19), false, 19);
        run.Frames(10);
        Assert.NotNull(World.Find("Camera_Dialog/Confectioner"));
        run.Tap("GuiCamera/DialogPanel/Canvas/Anywhere");
        run.Frames();
        Assert.Contains("\"second\"", run.Picture.ToText());
        run.Tap("GuiCamera/DialogPanel/Canvas/Anywhere");
        run.Frames();
        Assert.False(DravUIManager.Instance.IExistPanel("DialogPanel"));
        Assert.Null(World.Find("Camera_Dialog"));
    }

    /// <summary>A match that begins closes the dialog before a lesson.</summary>
    [Fact]
    public void ADialogThatNobodyHasReadDoesNotReturnWithTheNextOne()
    {
        foreach (string line in new[] { "unread", "read" })
        {
            DravUIManager.Instance.CloseScreens();
            DravUIManager.Instance.OpenDialogPanelBase("Hattie", line, () => answers.Add(line), false, 19);
            run.Frames(10);
        }
        run.Tap("GuiCamera/DialogPanel/Canvas/Anywhere");
        Assert.Equal(["read"], answers);
    }

    /// <summary>The model of a skin stands at the position in the skin's row, instead of the player's hero.</summary>
    [Fact]
    public void ANewSkinStandsBeforeTheCameraOfTheLobby()
    {
        TableSkinScriptable.Get()!.GetData(201)!.SkinGetModelRoot = [500, 0, 0];
        Assert.Equal(true, Util.CallMethod("Try", ["Lobby.ShowHero(1) Lobby.ShowLook(201, true) return true"])?[0]);
        var place = World.Find("Camera_Character/Looks/Gained/Marksman")!.Placement.LocalPosition;
        Assert.Equal((0.5f, 0f, 0f), (place.X, place.Y, place.Z));
        Assert.Null(World.Find("UI3DCamRoot"));
        Util.CallMethod("Try", ["Lobby.HideLook()"]);
        Assert.Null(World.Find("Camera_Character/Looks"));
    }

    [Fact]
    public void ATipGoesByItself()
    {
        Util.CallMethod("SmallPopupCtrl", "Show", ["There you are"]);
        run.Frames(90);
        Assert.Contains("\"There you are\"", run.Picture.ToText());
        run.Frames(15);
        Assert.DoesNotContain("There you are", run.Picture.ToText());
    }

    /// <summary>The shipped hint has no veil, a picture that covers all other buttons, so the test adds one.</summary>
    [Fact]
    public void AHintWithAVeilLeavesOnlyItsKeyOpen()
    {
        const string Home = "GuiCamera/IntroUIPanel/Canvas/";
        DravNetworkManager.Instance.SetMainSocketPlayer(new SocketPlayer(1, "Lily", 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0) { stage = 10000 });
        Placement hint = TemplateHelper.InstantiateAndReset(GuideButtonNode.GuideButtonChildNodePath, DravUIManager.Instance.UIRoot!)!.Placement;
        hint.Object.Name = GuideButtonNode.GuideChideNodeName;
        Cover("Image", Cover("Mask", hint)).Object.Add<Image>();
        Util.CallMethod("IntroUICtrl", "Awake", []);
        run.Frames(10);
        Assert.Throws<InvalidOperationException>(() => run.Tap(Home + "Keys/Heroes"));
        run.Tap(Home + "Modes/Play");
        run.Tap(Home + "Keys/Heroes");

        static Placement Cover(string name, Placement parent)
        {
            var rect = new RectPlacement();
            new SceneObject(name, rect).Placement.SetParent(parent, false);
            (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (Vec2.Zero, Vec2.One, Vec2.Zero);
            return rect;
        }
    }

    /// <summary>A button whose code calls a missing function would do nothing.</summary>
    [Fact]
    public void PanelsHaveTheFunctionsThatTheClientCalls()
    {
        string sources = Path.Combine(ContentFolder.Path, "../src/Game");
        var calls = Directory.EnumerateFiles(sources, "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Regex.Matches(File.ReadAllText(file), """"(\w+Ctrl|ProtoConst|ProcGame|Game)", "(\w+)""""))
            .Select(call => (Module: call.Groups[1].Value, Function: call.Groups[2].Value))
            .Where(call => !call.Function.EndsWith("Ctrl")).Distinct().ToList();
        Assert.NotEmpty(calls);
        // A panel can have no script at all: then its module is nil.
        Assert.DoesNotContain(calls, call => Util.CallMethod("Try", [$"return {call.Module} ~= nil and {call.Module}.{call.Function} == nil"]) is not [false]);
    }

    /// <summary>A script that misspells a name, or uses a module that its file does not require, fails only when that line runs.</summary>
    [Fact]
    public void ScriptsReadNoGlobalThatNobodyHas()
    {
        const string search = """
            local util, bit, missing = require "jit.util", require "bit", {}
            local function opcode(step) return bit.band(step, 0xff) end
            local READ = opcode(util.funcbc(loadstring("return x"), 1))
            local function search(code, file)
              local size = util.funcinfo(code)
              for at = 1, size.bytecodes - 1 do
                local step = util.funcbc(code, at)
                local name = opcode(step) == READ and util.funck(code, -1 - bit.rshift(step, 16))
                if name and _G[name] == nil then missing[#missing + 1] = file .. ": " .. name end
              end
              for i = 1, size.gcconsts do
                local inner = util.funck(code, -i)
                if type(inner) == "proto" then search(inner, file) end
              end
            end
            """;
        string[] files = Directory.GetFiles(Path.Combine(ContentFolder.Path, "lua"), "*.lua", SearchOption.AllDirectories);
        string calls = string.Concat(files.Select(static file => $"search(assert(loadfile([[{file}]])), [[{Path.GetFileName(file)}]])\n"));
        Assert.Equal("", Util.CallMethod("Try", [$"{search}\n{calls}return table.concat(missing, ', ')"])?[0]);
    }

    PopupQuestion Ask(string title, Action? answer = null) => DravUIManager.Instance.OpenPopupPanelBase(title, "", answer ?? (() => answers.Add(title)), 2);

    void Press(string question, string key)
    {
        run.Frames(10);
        Assert.Contains($"\"{question}\"", run.Picture.ToText());
        run.Tap(Question + key);
    }

    static void AssertNoneIsOpen() => Assert.False(DravUIManager.Instance.IExistPanel("PopupPanel"));
}
