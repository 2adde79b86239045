namespace DravGame;

/// <summary>Something that is placed on a map and takes part in the match.</summary>
public abstract class PlaceableObject : SceneComponent
{
    public enum PlaceableObjectGizmoType { Box, Sphere }

    // How the map tools show it.
    public float groundUpOffset = 0.01f, groundGizmoSize = 1;
    public Colour gizmoColor = new(1, 0, 0);
    public PlaceableObjectGizmoType gizmoType;
    public bool showGizmo = true;
}
