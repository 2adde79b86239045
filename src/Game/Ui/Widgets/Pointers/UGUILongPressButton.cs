using Kessbar;

namespace DravGame;

/// <summary>A button that calls a script function repeatedly while it is held.</summary>
public sealed class UGUILongPressButton : HeldElement
{
    public string LuaModuleName = "", LuaMethod = "";
    public float interval = 0.2f, longPressDelay = 0.5f;

    bool isLongpress;

    /// <summary>Game time of the last call of the script, in seconds. A new press does not reset it, so quick presses cannot shorten the interval.</summary>
    float lastInvokeTime;

    public override void OnFrame()
    {
        if (!IsHeld) return;
        if (!isLongpress) isLongpress = HeldFor > longPressDelay;
        else if (Clock.GameTime - lastInvokeTime > interval)
        {
            Util.CallMethod(LuaModuleName, LuaMethod, []);
            lastInvokeTime = Clock.GameTime;
        }
    }

    protected override void LetGo()
    {
        base.LetGo();
        isLongpress = false;
    }
}
