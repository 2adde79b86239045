namespace DravGame;

public partial class Character
{
    public CharacterStates BuffStates { get; private set; } = null!;

    /// <summary>One bit for each state (such as Blind) that is on. Saves hundreds of look-ups a frame, since mostly no state is on.</summary>
    ulong activeStates;

    public bool IsStatsActive(CharacterStateType type) => (activeStates >> (int)type & 1) != 0;

    /// <param name="time">Seconds for which the state lasts; below zero for an unlimited time.</param>
    public void TurnOnState(CharacterStateType type, VFixedPoint time) => BuffStates[(int)type].TurnOnState(time);

    public void TurnOffState(CharacterStateType type)
    {
        if (IsStatsActive(type)) BuffStates[(int)type].TurnOffState();
    }

    public void TurnOffAllStates()
    {
        for (int i = 0; activeStates >> i != 0; i++)
        {
            if (!IsStatsActive((CharacterStateType)i)) continue;
            BuffStates[i].Release(~Activity.None);
            TurnOffState((CharacterStateType)i);
        }
    }

    /// <summary>Records that a state has turned on or off. Called by the states.</summary>
    internal void OnStateChange(CharacterStateType type, bool isOn)
    {
        ulong bit = 1UL << (int)type;
        activeStates = isOn ? activeStates | bit : activeStates & ~bit;
    }

    /// <summary>Updates the active states in the order of their types. A later state that an earlier one turns on is updated in the same frame.</summary>
    void UpdateStates(VFixedPoint dt)
    {
        for (int i = 0; activeStates >> i != 0; i++)
        {
            if ((activeStates >> i & 1) != 0) BuffStates[i].Update(dt);
        }
    }

    public T? GetBuffState<T>(CharacterStateType type) where T : CharacterState => BuffStates[(int)type] as T;
}
