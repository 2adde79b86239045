/*
 * Holds the outcome of comparing one rune stone property and turns it into a line of text.
 * RuneStoneCompareUtil supplies the status and both values; GetTip puts a value into the
 * property's text, appends the change and can wrap it all in the status colour.
 */
using System;
using System.Globalization;

namespace DravGame;

public enum CompareStatus { Increase, Reduce, Unchanged, New, Lost }

/// <summary>Compares one property of a rune stone with that of the stone which it would replace.</summary>
/// <param name="TipId">Id of the text about the property, or <see cref="NoTip"/>.</param>
public readonly record struct RuneStoneCompareResult(CompareStatus Status, int NewVal, int OldVal, int TipId, bool IsPercentAttribute)
{
    public const int NoTip = -1;

    const int NewText = 4003, LostText = 4004;

    public int DiffVal => NewVal - OldVal;

    public string GetTip(bool useRichColor)
    {
        if (TipId < 0) return "";
        // A lost property comes with a NewVal of 0, so the worn stone's value is shown instead.
        int shown = Status == CompareStatus.Lost ? OldVal : NewVal;
        string tip = StringMgr.GetStrByID(eStringTypeEnum.BattleItem, TipId)
            .Replace("{0}", shown.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal) + Change();
        return useRichColor ? $"<color={GetColor()}>{tip}</color>" : tip;
    }

    public string GetColor() => Status switch
    {
        CompareStatus.Increase or CompareStatus.New => "#7df97c",
        CompareStatus.Reduce or CompareStatus.Lost => "#fc733a",
        _ => "white",
    };

    /// <summary>
    /// The arrow carries the sign, so the number is absolute: 12 against 15 gives " (↓3)", or "
    /// (↓3%)" for a percent attribute.
    /// </summary>
    string Change() => Status switch
    {
        CompareStatus.Unchanged => "",
        CompareStatus.New => " " + StringMgr.GetStrByID(eStringTypeEnum.UI, NewText),
        CompareStatus.Lost => " " + StringMgr.GetStrByID(eStringTypeEnum.UI, LostText),
        _ => string.Create(CultureInfo.InvariantCulture, $" ({(DiffVal > 0 ? '↑' : '↓')}{Math.Abs(DiffVal)}{(IsPercentAttribute ? "%" : "")})"),
    };
}
