namespace DravGame;

/// <summary>Base class of areas and monster generators, which are placed on a map and take part in the match.</summary>
public abstract class PlaceableObject : SceneComponent
{
    public enum PlaceableObjectGizmoType { Box, Sphere }

    // Settings with which the map tools draw the object. The game does not use them.
    public float groundUpOffset = 0.01f, groundGizmoSize = 1;
    public Colour gizmoColor = new(1, 0, 0);
    public PlaceableObjectGizmoType gizmoType;
    public bool showGizmo = true;
}
