namespace DravGame;

/// <summary>High grass: characters inside are seen only from grass of the same group.</summary>
public sealed class GrassArea : BaseArea
{
    public int GrassGroupId;

    public override void OnEnter(Character character)
    {
        base.OnEnter(character);
        if (character.grassBuffState is not { } grass) return;
        grass.enableGrassCmt = true;
        grass.EnterGrass(GrassGroupId);
    }

    public override void OnExit(Character character)
    {
        base.OnExit(character);
        character.grassBuffState?.ExitGrass(GrassGroupId);
    }

    public override AreaType GetAreaType() => AreaType.Grass;
}
