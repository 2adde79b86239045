using System;
using System.Collections.Generic;
using DravGame;
using DravGame.Framework;
using Engine.Platform;
using Engine.Running;
using Xunit;
using ZendraSdk;

namespace Game.Tests.Shell;

/// <summary>Checks the bridges to the native services of a phone. Classes with the same members stand in for the services.</summary>
public sealed class AccountServiceTests : IDisposable
{
    static readonly List<string> asked = [];

    readonly Headless run;

    public AccountServiceTests()
    {
        StaticState.Reset();
        run = Headless.Start();
        asked.Clear();
        DravNetworkManager.Instance.SetMainSocketPlayer(new SocketPlayer(7, "Aspen", 0, 3, 0, 0, 0, 0, 12, 0, 0, 0, 0, 0));
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    [Fact]
    public void TheAccountServiceKnowsLogInsAndBoundChannels()
    {
        SDK sdk = SDK.Instance;
        Assert.IsType<ZendraSDK>(sdk);
        Assert.Equal((true, false, true), (sdk.CheckChannel("ZENDRA"), sdk.HasBindChannel(SDK.LoginType.TYPE_QQ_LOGIN),
            sdk.HasBindChannel(SDK.LoginType.TYPE_ZENDRA_LOGIN)));
        sdk.SdkLoginType = SDK.LoginType.TYPE_QUICK_LOGIN;
        Assert.False(sdk.IsTourist());
        // A channel for the log-in counts as bound to the account when the service cannot answer.
        NativeClasses.Register("com.zendra.sdk.common.constant.LoginType", typeof(AccountServiceTests));
        run.Expect("HasBindChannel exception:");
        Assert.True(sdk.HasBindChannel(SDK.LoginType.TYPE_QQ_LOGIN));
        run.Expect("Token is null");
        run.Expect("parameter[1] is null");
        sdk.Report("role_login", null!, ["a", null!]);
    }

    [Theory]
    [InlineData(true, "Aspen", "yes")]
    [InlineData(false, "", "no")]
    public void CustomerServiceHearsWhoAsks(bool isInGame, string name, string inGame)
    {
        _ = SDK.Instance;
        NativeClasses.Register("android.os.Bundle", typeof(Bundle));
        NativeClasses.Register("com.zendra.sdk.ZendraSDK", typeof(CustomerService));
        new ZendraSDK().ShowFAQs(isInGame);
        Assert.Contains("actor name=" + name, asked);
        Assert.Contains("isEnterGame=" + inGame, asked);
        Assert.Contains("VIP Level=0", asked);
    }

    [Fact]
    public void TheServiceOfManyChannelsSignsInAndHearsOfThePlayer()
    {
        _ = SDK.Instance;
        const string Package = "com.zendra.orbix.sdk.";
        foreach (string name in new[] { "model.LoginConfig$Builder", "model.UIConfig$Builder", "model.GameInfo$Builder" })
            NativeClasses.Register(Package + name, typeof(Builder));
        NativeClasses.Register(Package + "OrbixSDK", typeof(Service));
        NativeClasses.Register(Package + "EventType", typeof(SDK.EventType));
        NativeClasses.Register("com.zolv.DRAV3.DravObserver", typeof(Observer));
        var sdk = new OrbixSDK();
        int finished = 0;
        sdk.onLoginFinishEvent += () => finished++;
        sdk.StartLogin();
        Assert.Equal((1, true, SDK.LoginType.TYPE_ORBIXSDK_LOGIN), (finished, sdk.IsLogin(), sdk.SdkLoginType));
        sdk.QueryInfo(out string token, out string id, out string platform);
        Assert.Equal(("word", "42", "orbixsdk"), (token, id, platform));
        run.Expect("cound found server info id");
        sdk.Report("role_levelup", "", []);
        sdk.Report("new_startup", "", []);
        Assert.Equal("report Event_LEVEL_UP", asked[^1]);
        Assert.Contains("setRoleName Aspen", asked);
        Assert.Contains("setBalance 12", asked);
        sdk.ExitGame();
        Assert.True(sdk.IsShowQuitDialog);
        Service.Observer!.Callback.onExitFailed(0, "");
        Assert.False(sdk.IsShowQuitDialog);
        sdk.OnLogout();
        Assert.Equal((false, ""), (sdk.IsLogin(), sdk.currentUser.AppUID));
    }

    [Theory]
    [InlineData("code=0&msg=ok", "code=0&msg=ok")]
    [InlineData("code=0&msg=a&msg=b&info=x", "code=0&msg=a&msg=b&info=x")]
    [InlineData("hello", "")]
    [InlineData(null, "")]
    public void AnAnswerIsParsed(string? answer, string parts) => Assert.Equal(parts, SDKUtil.dictionaryToString(SDKUtil.stringToDictionary(answer)));

    public sealed class Bundle
    {
        public void putString(string key, string value) => asked.Add($"{key}={value}");
        public void putStringArrayList(string key, object value) { }
    }

    public sealed class CustomerService
    {
        public static CustomerService getInstance() => new();
        public void addSDKObserver(object observer) { }
        public void showFAQs(object activity, object bundle) { }
    }

    public sealed class Builder
    {
        public void setIsLandscape(bool value) { }
        public void setAllowReverse(bool value) { }
        public void setBackgroundImageAssetName(string value) { }
        public void setRoleId(string value) { }
        public void setRoleName(string value) => asked.Add("setRoleName " + value);
        public void setLevel(int value) { }
        public void setBalanceUnit(string value) { }
        public void setBalance(int value) => asked.Add("setBalance " + value);
        public void setServerId(long value) { }
        public void setServerName(string? value) { }
        public Builder build() => this;
    }

    public sealed class Observer(OrbixSDKCallback callback, object activity)
    {
        public object Activity => activity;
        public OrbixSDKCallback Callback => callback;
        public Observer GetOrbixSDKObserver() => this;
    }

    public sealed class Service
    {
        public static Observer? Observer;

        public static Service getInstance() => new();
        public void addObserver(Observer observer) => Observer = observer;
        public void checkPermissions(object activity) { }
        public void startLogin(object activity, Builder look) => Observer!.Callback.onLoginSuccess(this);
        public Service getCurrentUser() => this;
        public string getId() => "42";
        public string getToken() => "word";
        public string getUserName() => "Aspen";
        public void reportGameInfo(object activity, SDK.EventType kind, Builder info, object? listener) => asked.Add("report " + kind);
        public bool IsExitValid() => true;
        public void exit(object activity, Builder look) { }
    }
}
