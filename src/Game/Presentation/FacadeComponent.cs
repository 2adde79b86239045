namespace DravGame;

/// <summary>What a character does that only its looks show.</summary>
public partial class FacadeComponent(Character owner) : CharComponent(owner, ComponentType.Facade)
{
    public static void PreLoad() { }

    public void BeginFlashRed() { }
}
