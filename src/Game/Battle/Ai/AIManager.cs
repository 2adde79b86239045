namespace DravGame;

/// <summary>Characters whose behaviour trees command them unit by unit.</summary>
public partial class AIManager : BattleSystemBase
{
    public AIAgent? GetAgent(int characterIndex) => null;
}
