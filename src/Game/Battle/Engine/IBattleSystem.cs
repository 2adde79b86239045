namespace DravGame;

/// <summary>A part of the simulation that the engine updates once a logic frame, in a fixed order among all systems.</summary>
public interface IBattleSystem
{
    void OnInit(BattleEngine engine);
    void OnUpdate(VFixedPoint dt);

    /// <summary>Called once a logic frame, after all systems have had their update.</summary>
    void OnUpdateLate(VFixedPoint dt);

    void OnDestroy();
}
