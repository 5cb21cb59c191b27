/*
 * Lists what a requirement can refer to; None is the default.
 */
namespace Quorvane.Game;

public enum RequirementType
{
    None, RoomDesignType, MissileDesignType, ResearchDesignType, Crew, Mineral, Gas,
}
