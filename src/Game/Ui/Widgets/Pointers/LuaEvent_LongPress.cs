using Kessbar;

namespace DravGame;

/// <summary>Calls a script function once when it has been held for so long.</summary>
public sealed class LuaEvent_LongPress : HeldElement
{
    public float durationThreshold = 1;

    /// <summary>With its module, as "MailCtrl.Open".</summary>
    public string luaFunc = "";

    public override void OnFrame()
    {
        if (!IsHeld || HeldFor <= durationThreshold) return;
        LetGo();
        if (luaFunc != "") Util.CallMethod(luaFunc, [Placement]);
    }
}
