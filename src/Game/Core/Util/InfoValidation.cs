using System;
using System.Text.RegularExpressions;

namespace Pellmar.InfoValidation;

/// <summary>Checks that a text ends in a letter, digit or underscore. All characters before that are accepted.</summary>
public static class AlphabeticUnderbar
{
    static readonly Regex r = new("[a-zA-Z0-9_]+$");

    public static bool CheckValid(string text) => r.IsMatch(text);
}

public static class Email
{
    static readonly Regex r = new(@"^\s*([A-Za-z0-9_-]+(\.\w+)*@(\w+\.)+\w{2,5})\s*$");

    public static bool CheckAddressValid(string emailAddr) => r.IsMatch(emailAddr);
}

/// <summary>Checks the check character of a Chinese identity number, but not its region and birth date.</summary>
public static class ChineseCivilizationID
{
    static readonly int[] coefs = { 7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2 };

    public static bool CheckValid(string id)
    {
        ArgumentNullException.ThrowIfNull(id);
        if (id.Length != coefs.Length + 1) return false;
        int sum = 0;
        for (int i = 0; i < coefs.Length; i++)
        {
            if (!char.IsAsciiDigit(id[i])) return false;
            sum += (id[i] - '0') * coefs[i];
        }
        return char.ToUpperInvariant(id[^1]) == "10X98765432"[sum % 11];
    }
}
