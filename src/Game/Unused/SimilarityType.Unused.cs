/*
 * Numbers the kinds of similarity from USERNAME, 0, to DEVICE, 4.
 */
namespace Quorvane.Game;

public enum SimilarityType
{
    USERNAME, EMAIL, PASSWORD, IP_ADDRESS, DEVICE,
}
