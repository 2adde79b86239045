namespace DravGame;

/// <summary>Layers of the battle scenes, and the layer masks for each kind of ray.</summary>
public static class LayerManager
{
    public static class ID
    {
        public const int Default = 0;
        public const int UI = 5;
        public const int Character = 8;
        public const int Projectile = 9;
        public const int Area = 10;
        public const int OpaqueCollider = 11;
        public const int TransparentCollider = 12;
        public const int SoftVisionBlock = 13;
        public const int UIModel = 14;
        public const int VisualLayerVisible = 15;
        public const int VisualLayerInvisible = 16;
        public const int OnlyBlockMove = 17;
        public const int SkyLid = 18;

        /// <summary>Layer of invisible objects that exist only to cast a shadow on the ground.</summary>
        public const int GroundShadowCaster = 26;

        /// <summary>Layer of invisible objects that exist only to cast a shadow on models.</summary>
        public const int ShadowCaster = 28;

        /// <summary>Layer of effects that distort the picture behind them and draw nothing else.</summary>
        public const int Distortion = 30;

        public const int LightMask = 31;
    }

    public static class Mask
    {
        public const int Character = 1 << ID.Character;
        public const int Projectile = 1 << ID.Projectile;
        public const int Area = 1 << ID.Area;
        public const int OpaqueCollider = 1 << ID.OpaqueCollider;
        public const int BlockPhysicsOnly = 1 << ID.TransparentCollider;
        public const int SoftVisionBlock = 1 << ID.SoftVisionBlock;
        public const int OnlyBlockMove = 1 << ID.OnlyBlockMove;
        public const int SkyLid = 1 << ID.SkyLid;

        public const int Distortion = 1 << ID.Distortion;

        /// <summary>Layers that the shadow camera draws: the invisible shadow casters and the visible models.</summary>
        public const int ShadowCasters = 1 << ID.GroundShadowCaster | 1 << ID.ShadowCaster | 1 << ID.VisualLayerVisible;

        public const int AllBlockPhysics = OpaqueCollider | BlockPhysicsOnly;
        public const int AllBlockBullet = AllBlockPhysics | Character;
        public const int AllBlockSight = OpaqueCollider | SoftVisionBlock;
        public const int AllBlockMove = AllBlockPhysics | OnlyBlockMove | SkyLid;
        public const int AllBlockBlink = AllBlockPhysics | OnlyBlockMove;

        /// <summary>Mask of the areas that characters can enter and leave.</summary>
        public const int AllAreas = Area | SoftVisionBlock;

        /// <summary>Mask of everything solid: all layers except the areas that characters can enter.</summary>
        public const int AllButAreas = ~AllAreas;
    }
}
