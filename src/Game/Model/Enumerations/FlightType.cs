/*
 * Names how a shot flies, from Immediate (0) to Homing (3).
 */
namespace Quorvane.Game;

public enum FlightType
{
    Immediate, Linear, Ion, Homing,
}
