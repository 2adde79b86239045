using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>
/// A button that also calls a script function at each click, with the button's object, a text from the template, and a value set at run time.
/// </summary>
public sealed class LuaButton : Button
{
    /// <summary>Text that is passed to the button's script function.</summary>
    public string param = "";
    /// <summary>Script function with its module, such as "MailCtrl.Open"; empty for none.</summary>
    public string func = "";

    [NotSaved] public object? data;

    public override void OnPointerClick(PointerEvent e)
    {
        base.OnPointerClick(e);
        if (!IsLocked && func != "") Util.CallMethod(func, [Object, param, data]);
    }
}
