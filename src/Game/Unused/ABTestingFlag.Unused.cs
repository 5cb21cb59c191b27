/*
 * Names two flags on separate bits, 1 and 2; zero has no name.
 */
namespace Quorvane.Game;

public enum ABTestingFlag
{
    ABTestingFlagA = 1, ABTestingFlagB = 2,
}
