namespace DravGame;

/// <summary>Removes an effect that marks the loot of a character, as soon as the character has fallen.</summary>
public sealed class DestoryFXWhenLootOpen : SceneComponent
{
    /// <summary>Name of the character with the loot.</summary>
    public string LootBoxName = "";

    Character? lootBox;

    public override void OnFrame()
    {
        if (LootBoxName.Length == 0) return;
        if (lootBox is null) lootBox = Find();
        else if (!lootBox.Alive) Object.Destroy();
    }

    Character? Find()
    {
        if (BattleEngine.Current?.CharacterMgr is not { } characters) return null;
        foreach (Character one in characters.GetCharacters(CharacterType.All))
        {
            if (one.CharacterName == LootBoxName) return one;
        }
        return null;
    }
}
