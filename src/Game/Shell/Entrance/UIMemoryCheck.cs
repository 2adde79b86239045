using Engine.Ui;

namespace DravGame;

/// <summary>Warns that the device has too little memory; its button quits the client.</summary>
public sealed class UIMemoryCheck : SceneComponent
{
    const int TooLittle = 21;

    public SceneObject GObj_Root = null!;
    public Text? Text_Content;
    public Button Btn_Ok = null!;

    public override void OnCreated() => Btn_Ok.OnClick.Add(UIQuitGame.QuitGame);

    public void Warn()
    {
        if (Text_Content is { } text) text.Content = StringMgr.GetStrByID(eStringTypeEnum.Error, TooLittle);
        GObj_Root.Active = true;
    }
}
