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
    public void Names(string text, bool valid) => Assert.Equal(valid, AlphabeticUnderbar.CheckValid(text));

    [Theory]
    [InlineData("000000000000000001", true)]
    [InlineData("00000000000000000x", false)]
    [InlineData("10000000000000000X", false)]  // sum 7 asks for 5
    [InlineData("100000000000000005", true)]
    [InlineData("00000000000000001X", true)]   // sum 2 asks for ten
    [InlineData("00000000000000001x", true)]
    [InlineData("0000000000000000A1", false)]
    [InlineData("111111111111111", false)]
    public void IdentityNumbers(string id, bool valid) => Assert.Equal(valid, ChineseCivilizationID.CheckValid(id));

    [Theory]
    [InlineData(" an-na.b@mail.example.org ", true)]
    [InlineData("anna@mail.o", false)]
    [InlineData("anna@my-mail.org", false)]
    [InlineData("anna@mail.museum", false)]
    public void Addresses(string address, bool valid) => Assert.Equal(valid, Email.CheckAddressValid(address));
}
