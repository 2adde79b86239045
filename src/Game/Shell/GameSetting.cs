using DravGame.Framework;

namespace DravGame;

/// <summary>What the player has set.</summary>
public sealed partial class GameSetting : Singleton<GameSetting>
{
    /// <summary>By what a tap chooses its target: 1 nearest, 2 lowest health, 4 most nearly ahead.</summary>
    public int IShoot { get; set; } = 4;

    /// <summary>1: a tap aims at players alone.</summary>
    public int IIsAimNoHero { get; set; }

    public int IAssistAimOpen { get; set; }
    public int IJoystickPos { get; set; }
    public int IDragSensibility { get; set; } = 1;
}
