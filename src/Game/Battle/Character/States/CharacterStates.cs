namespace DravGame;

/// <summary>
/// One state for each <see cref="CharacterStateType"/>. Each is made when somebody first asks for it: what skills put up
/// comes by the dozen, and hardly ever needs one.
/// </summary>
public sealed class CharacterStates(Character owner)
{
    readonly CharacterState?[] states = new CharacterState?[CharacterState.NumTotalStates];

    public CharacterState this[int type] => states[type] ??= CharacterState.Create(owner, (CharacterStateType)type);
}
