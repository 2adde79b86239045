using Kessbar;

namespace DravGame;

/// <summary>Calls a script function once when a press has lasted long enough.</summary>
public sealed class LuaEvent_LongPress : HeldElement
{
    public float durationThreshold = 1;

    /// <summary>Script function with its module, such as "MailCtrl.Open"; empty for none.</summary>
    public string luaFunc = "";

    public override void OnFrame()
    {
        if (!IsHeld || HeldFor <= durationThreshold) return;
        LetGo();
        if (luaFunc != "") Util.CallMethod(luaFunc, [Placement]);
    }
}
