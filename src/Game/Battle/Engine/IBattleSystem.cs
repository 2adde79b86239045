namespace DravGame;

/// <summary>A part of the simulation that the engine runs once a frame, in a fixed order among its like.</summary>
public interface IBattleSystem
{
    void OnInit(BattleEngine engine);
    void OnUpdate(VFixedPoint dt);

    /// <summary>After all systems have had their update.</summary>
    void OnUpdateLate(VFixedPoint dt);

    void OnDestroy();
}
