namespace DravGame;

public partial class Character
{
    public CharacterStates BuffStates { get; private set; } = null!;

    /// <summary>One bit for each state that is on. Mostly none is, and a frame has hundreds to ask.</summary>
    ulong activeStates;

    public bool IsStatsActive(CharacterStateType type) => (activeStates >> (int)type & 1) != 0;

    /// <param name="time">Seconds; below zero for good.</param>
    public void TurnOnState(CharacterStateType type, VFixedPoint time) => BuffStates[(int)type].TurnOnState(time);

    public void TurnOffState(CharacterStateType type)
    {
        if (IsStatsActive(type)) BuffStates[(int)type].TurnOffState();
    }

    public void TurnOffAllStates()
    {
        for (int i = 0; activeStates >> i != 0; i++) TurnOffState((CharacterStateType)i);
    }

    /// <summary>Told by the states themselves.</summary>
    internal void OnStateChange(CharacterStateType type, bool isOn)
    {
        ulong bit = 1UL << (int)type;
        activeStates = isOn ? activeStates | bit : activeStates & ~bit;
    }

    /// <summary>One that turns on a later one is followed by it in the same frame.</summary>
    void UpdateStates(VFixedPoint dt)
    {
        for (int i = 0; activeStates >> i != 0; i++)
        {
            if ((activeStates >> i & 1) != 0) BuffStates[i].Update(dt);
        }
    }

    public T? GetBuffState<T>(CharacterStateType type) where T : CharacterState => BuffStates[(int)type] as T;
}
