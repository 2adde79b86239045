using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>Each click also calls a script function with the button, a text of the template and whatever a script has put here.</summary>
public sealed class LuaButton : Button
{
    /// <summary>The function with its module: "MailCtrl.Open".</summary>
    public string param = "", func = "";

    [NotSaved] public object? data;

    public override void OnPointerClick(PointerEvent e)
    {
        base.OnPointerClick(e);
        if (!IsLocked && func != "") Util.CallMethod(func, [Object, param, data]);
    }
}
