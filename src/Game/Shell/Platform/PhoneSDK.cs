/*
 * Reaches an account service on the phone's native side by class and method names given as text.
 * The constructor fetches the current activity and the object that the service's getInstance
 * returns; subclasses call that object through Ask. Static calls static methods of helper classes,
 * and Try turns an exception into a fallback value. The log-in flag is kept here and is set when a
 * log-in is announced.
 */
using System;
using Engine.Platform;

namespace DravGame;

/// <summary>Base of the account services that are called through classes of the phone's native side.</summary>
public abstract class PhoneSDK : SDK
{
    const string Player = "com.drav.Player", Helper = "com.zolv.HelperFunc";

    protected readonly object? SDKJavaObject, CurrentActivity;
    protected bool isLoggedIn;

    protected PhoneSDK(string service)
    {
        CurrentActivity = NativeClasses.GetStatic<object>(Player, "currentActivity");
        SDKJavaObject = NativeClasses.CallStatic<object>(service, "getInstance");
    }

    public DateTime createRoleTime { get; set; }
    public DateTime lastLoginTime { get; set; }

    public override void FireOnLogin()
    {
        // Set before the base raises the event, so that a handler that calls IsLogin already gets
        // true.
        isLoggedIn = true;
        base.FireOnLogin();
    }

    public override bool HasSDK() => true;
    public override bool IsLogin() => isLoggedIn;
    public override string GetGoogleAID() => Static(Helper, "GetGoogleAidHelper", CurrentActivity);
    public override bool JoinQQGroup() => NativeClasses.CallStatic<bool>(Helper, "joinQQGroup", CurrentActivity);
    public override string GetPackageName() =>
        Try(() => NativeClasses.Call<string>(CurrentActivity!, "getPackageName"), Deployment.Current.PackageName, "pack_name Error")!;

    /// <summary>
    /// Without a service object nothing is called and the result is the default of T: null for a
    /// reference, false for bool.
    /// </summary>
    protected T? Ask<T>(string method, params object?[] arguments) =>
        SDKJavaObject is { } service ? NativeClasses.Call<T>(service, method, arguments) : default;

    protected static string Static(string name, string method, params object?[] arguments) => NativeClasses.CallStatic<string>(name, method, arguments) ?? "";

    /// <param name="told">Beginning of the log line about an exception; null to log nothing.</param>
    protected static T? Try<T>(Func<T?> ask, T? fallback, string? told = null)
    {
        try
        {
            return ask();
        }
        catch (Exception failure)
        {
            if (told is not null) MDebug.LogError(told + failure.Message);
            return fallback;
        }
    }
}
