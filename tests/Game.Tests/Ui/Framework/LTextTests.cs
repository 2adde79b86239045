using System;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Scenes;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests.Ui.Framework;

public sealed class LTextTests : IDisposable
{
    readonly LogLines log = [];

    public void Dispose()
    {
        log.Dispose();
        StaticState.Reset();
    }

    [Theory]
    [InlineData("UI.11", "Victory")]
    [InlineData("UI.-1", "as before")]
    [InlineData("UI11", "as before")]
    [InlineData("UI.1.2", "as before")]
    [InlineData("UI.abc", "as before", "The input string 'abc' was not in a correct format.")]
    [InlineData("UI.9999", "Find ID Error :StringUI 9999")]
    [InlineData("Skin.9", "Get the hero first", "未找到类型 ： Skin")]
    [InlineData("Nothing.1", "as before", "未找到类型 ： Nothing")]
    public void AKeyShowsItsText(string key, string shown, params string[] told)
    {
        TableContent.Current = new TableContent(ContentFolder.Path);
        var text = new SceneObject("Text").Add<LText>();
        text.Content = "as before";
        text.TryParse(key);
        Assert.Equal(shown, text.Content);
        Assert.Equal(told, log);
    }
}
