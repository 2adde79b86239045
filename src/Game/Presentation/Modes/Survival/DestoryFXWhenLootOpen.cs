namespace DravGame;

/// <summary>Removes its object, an effect that marks loot, as soon as the character who guards the loot is dead.</summary>
public sealed class DestoryFXWhenLootOpen : SceneComponent
{
    /// <summary>Name of the character who guards the loot.</summary>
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
