/*
 * Names the kinds of challenge; AI is 0 and the default.
 */
namespace Quorvane.Game;

public enum ChallengeType
{
    AI, GalaxyMap, ShipChallenge, WarGame,
}
