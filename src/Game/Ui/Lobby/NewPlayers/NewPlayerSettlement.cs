using Engine.Ui;

namespace DravGame;

/// <summary>The reward panel at the end of a lesson. Its script sets the rewards before the panel is filled.</summary>
public sealed class NewPlayerSettlement : SceneComponent
{
    public int PlayerExp, HeroExp, GainGold;

    /// <summary>Text to show in place of the gained experience.</summary>
    public string PlayerStr = "";

    public void SetDataToSettle()
    {
        SettlementSystem result = SettlementSystem.Instance;
        (result.BattleResultAddExp, result.PlayerGeniusValue, result.BattleResultAddGold) = (PlayerExp, HeroExp, GainGold);
        Text text = Placement.Find("Center/Text_NewPlayer")!.Object.Get<Text>()!;
        text.Content = PlayerStr;
        text.Object.Active = true;
        Placement.Find("Center/Grid_02")!.Object.Active = false;
        Placement.Find("Center/Button_OK")!.Object.Get<Button>()!.OnClick.Add(static () => DravUIManager.Instance.SwitchToIntroScene());
    }
}
