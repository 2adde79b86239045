using Pellmar.InfoValidation;
using Xunit;

namespace Game.Tests.Core.Util;

public class InfoValidationTests
{
    [Theory]
    [InlineData("", false)]
    [InlineData("a b", true)]
    [InlineData("abc\n", true)]
    [InlineData("abc!", false)]
    public void NamesAreValidated(string text, bool valid) => Assert.Equal(valid, AlphabeticUnderbar.CheckValid(text));

    [Theory]
    [InlineData("000000000000000001", true)]
    [InlineData("00000000000000000x", false)]
    [InlineData("10000000000000000X", false)]  // checksum 7: the last digit must be 5
    [InlineData("100000000000000005", true)]
    [InlineData("00000000000000001X", true)]   // checksum 2: the last digit must be X
    [InlineData("00000000000000001x", true)]
    [InlineData("0000000000000000A1", false)]
    [InlineData("111111111111111", false)]
    public void IdentityNumbersAreValidated(string id, bool valid) => Assert.Equal(valid, ChineseCivilizationID.CheckValid(id));

    [Theory]
    [InlineData(" an-na.b@mail.example.org ", true)]
    [InlineData("anna@mail.o", false)]
    [InlineData("anna@my-mail.org", false)]
    [InlineData("anna@mail.museum", false)]
    public void MailAddressesAreValidated(string address, bool valid) => Assert.Equal(valid, Email.CheckAddressValid(address));
}
