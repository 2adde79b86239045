using DravGame.Framework;

namespace DravGame;

/// <summary>Hands characters to the computer and takes them back. Each match has a new one.</summary>
public partial class BtAIManager : BattleSystemBase
{
    static BtAIManager? instance;

    static BtAIManager() => StaticState.OnReset(static () => instance = null);

    public static BtAIManager Instance => instance ??= new BtAIManager();

    public override void OnDestroy() => instance = null;

    public void DealAICharacter(Character? character, bool state, AIType type, int aiLevel) { }

    /// <summary>The one that the character's row names, if any.</summary>
    public StateBaseAI? CreateStateAI(Character? aiOwner) => null;
}
