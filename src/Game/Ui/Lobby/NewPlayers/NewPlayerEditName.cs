using DravNet;
using Engine.Input;
using Engine.Ui;

namespace DravGame;

/// <summary>Lets a new player choose a name, starting with a random one.</summary>
public sealed class NewPlayerEditName : SceneComponent
{
    const int FirstNames = 123, PlayerNames = 300, FaceLook = 1, NoName = 10613;

    public Button Button_Edit = null!, Button_Roll = null!;
    public InputField Input_Name = null!;

    /// <summary>The random name that the field was last filled with.</summary>
    string offered = "";

    public override void OnFirstFrame()
    {
        GenerateRndName();
        MessageManager.RegistMessage(MessageLocal.FIRST_MODIFY_NAME, OnAccepted);
        Button_Edit.OnClick.Add(OnSendModifyName);
        Button_Roll.OnClick.Add(GenerateRndName);
        Input_Name.OnEnded.Add(_ =>
        {
            if (Controls.WasPressed(Key.Enter)) OnSendModifyName();
        });
    }

    public override void OnFrame()
    {
        if (Pointers.Selected.Live() is null) SelectName();
    }

    public override void OnDestroyed() => MessageManager.UnRegistMessage(MessageLocal.FIRST_MODIFY_NAME, OnAccepted);

    /// <summary>
    /// Returns to the entrance screen. Ends the connection, so that the button to enter the game logs in anew. Where others have played before, the player
    /// signs out and is asked again who plays: "Somebody new" may have been a mistake.
    /// </summary>
    public void GoBack()
    {
        NetManager.GoBackFromSigningIn();
        Placement.Parent!.Object.Destroy();
        if (SavedAccount.All.Count > 0) DravNetworkManager.SignOut();
    }

    /// <summary>Fills in a random name, selected so that typing replaces it.</summary>
    public void GenerateRndName()
    {
        int second = Chance.Range(0, PlayerNames), first = Chance.Range(0, FirstNames);
        offered = StringMgr.GetStrByID(eStringTypeEnum.FirstName, first + 1) + StringMgr.GetStrByID(eStringTypeEnum.PlayerName, second + 1);
        Input_Name.Content = offered;
        SelectName();
    }

    /// <summary>Selects the name field, and all of its text unless the player has changed it. Does nothing while the player is asked whether to quit.</summary>
    void SelectName()
    {
        if (UIQuitGame.IsStartQuit()) return;
        Pointers.Select(Input_Name.Object);
        if (Input_Name.Content == offered) Input_Name.ChooseAll();
    }

    public void OnSendModifyName()
    {
        if (string.IsNullOrWhiteSpace(Input_Name.Content))
        {
            Kessbar.Util.CallMethod("SmallPopupCtrl", "Show", [StringMgr.GetStrByID(eStringTypeEnum.UI, NoName)]);
            Pointers.Select(Input_Name.Object);
            return;
        }
        // Connects anew, because the client restores a lost connection by itself only after the player has reached the lobby.
        ProcLogin.Connect();
        NetManager.Instance.sendCreateRole(Input_Name.Content, FaceLook);
    }

    static void OnAccepted(Message message) => GuideModule.Instance.EnterNoviceLevel();
}
