/*
 * Lists the outlines of an area: round, sector or rectangle.
 */
namespace DravGame;

public enum SkillAoeShapeType
{
    Round,
    Sector,
    Rect,
}
