namespace DravGame;

public partial class Character
{
    /// <summary>By <see cref="CharacterStateType"/>.</summary>
    public CharacterState[] BuffStates = null!;

    public bool IsStatsActive(CharacterStateType type) => BuffStates[(int)type].IsActive;

    /// <param name="time">Seconds; below zero for good.</param>
    public void TurnOnState(CharacterStateType type, VFixedPoint time) => BuffStates[(int)type].TurnOnState(time);

    public void TurnOffState(CharacterStateType type) => BuffStates[(int)type].TurnOffState();

    public T? GetBuffState<T>(CharacterStateType type) where T : CharacterState => BuffStates[(int)type] as T;
}
