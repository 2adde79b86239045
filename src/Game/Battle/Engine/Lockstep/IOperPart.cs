namespace DravGame;

/// <summary>A part of a player's operation. Whoever keeps one keeps a copy.</summary>
interface IOperPart<T>
{
    void CopyFrom(T other);
}
