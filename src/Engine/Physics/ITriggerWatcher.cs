namespace Engine.Physics;

/// <summary>A component that hears which colliders come into the trigger of its own object, and which leave it.</summary>
public interface ITriggerWatcher
{
    void OnTriggerEntered(Collider other);
    void OnTriggerLeft(Collider other);
}
