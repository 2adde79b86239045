using System;
using System.Text.RegularExpressions;

namespace Pellmar.InfoValidation;

/// <summary>Asks only for the end: whatever stands before the last letter, digit or underscore passes.</summary>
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

/// <summary>The check character of a Chinese identity number; region and birth date are not looked at.</summary>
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
