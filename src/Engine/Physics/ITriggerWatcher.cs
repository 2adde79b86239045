namespace Engine.Physics;

/// <summary>A component that is told which colliders enter and leave the trigger of its own object.</summary>
public interface ITriggerWatcher
{
    void OnTriggerEntered(Collider other);
    void OnTriggerLeft(Collider other);
}
