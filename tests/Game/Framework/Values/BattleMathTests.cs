using System.Globalization;

namespace Quorvane.Game.Tests;

public class BattleMathTests
{
    // The exact results to 200 bits, rounded once.
    [Theory]
    [InlineData(12445, 1.1, 31951.730985302922)]
    [InlineData(1, 1.1, 1)]
    [InlineData(3834059, 1.1, 17459213.30209992)]
    [InlineData(10, 2, 100)]
    [InlineData(1.2, 3, 1.7279999999999998)]
    [InlineData(0.1, 0.37, 0.42657951880159267)]
    [InlineData(2, 0.5, 1.4142135623730951)]
    [InlineData(2, -1074, double.Epsilon)]
    [InlineData(2, 1023, 8.98846567431158E+307)]
    [InlineData(2, 1024, double.PositiveInfinity)]
    [InlineData(0.99, 1e300, 0)]
    [InlineData(0, 0, 1)]
    [InlineData(0, 1.1, 0)]
    [InlineData(0, -1, double.PositiveInfinity)]
    [InlineData(-2, 3, -8)]
    [InlineData(-2, 1.1, double.NaN)]
    [InlineData(double.NaN, 0, 1)]
    [InlineData(double.NegativeInfinity, 3, double.NegativeInfinity)]
    [InlineData(0.5, double.NegativeInfinity, double.PositiveInfinity)]
    public void Powers_are_exact(double value, double power, double expected) =>
        Assert.Equal(expected, BattleMath.Pow(value, power));

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(0.5, 0.479425538604203, 0.8775825618903728)]
    [InlineData(1.5707963705062866, 0.999999999999999, -4.371139000186241E-08)]
    [InlineData(-2.5, -0.5984721441039565, -0.8011436155469337)]
    [InlineData(12345.678, -0.7040813137533816, 0.7101193587160628)]
    [InlineData(1e15, 0.8582727931702359, -0.5131937377869703)]
    [InlineData(double.PositiveInfinity, double.NaN, double.NaN)]
    public void Sines_and_cosines_are_exact(double radians, double sine, double cosine)
    {
        Assert.Equal(sine, BattleMath.Sin(radians));
        Assert.Equal(cosine, BattleMath.Cos(radians));
    }

    [Theory]
    [InlineData(1, 1, Math.PI / 4)]
    [InlineData(1, 0, Math.PI / 2)]
    [InlineData(0, -1, Math.PI)]
    [InlineData(-0.0, -1, -Math.PI)]
    [InlineData(0, 0, 0)]
    [InlineData(-3, -4, -2.498091544796509)]
    [InlineData(1e-3, 7, 0.00014285714188532557)]
    [InlineData(1e300, 1e300, Math.PI / 4)]
    [InlineData(double.PositiveInfinity, double.NegativeInfinity, Math.PI * 3 / 4)]
    [InlineData(1, double.PositiveInfinity, 0)]
    [InlineData(double.NaN, 1, double.NaN)]
    public void Directions_are_exact(double y, double x, double expected) =>
    Assert.Equal(expected, BattleMath.Atan2(y, x));

    /// <summary>
    /// The platform's functions stray from the exact result by less than the last digit, and so may these.
    /// </summary>
    [Fact]
    public void Results_are_never_far_from_the_platforms()
    {
        var random = new Random(7);
        for (var i = 0; i < 5000; i++)
        {
            double value = random.NextDouble() * Math.Pow(10, random.Next(-4, 7)),
                other = random.NextDouble() * 40 - 20;
            Near(Math.Pow(value, other), BattleMath.Pow(value, other));
            Near(Math.Sin(value), BattleMath.Sin(value));
            Near(Math.Cos(value), BattleMath.Cos(value));
            Near(Math.Atan(value), BattleMath.Atan(value));
            Near(Math.Atan2(other, -value), BattleMath.Atan2(other, -value));
            Near(Math.Exp(other), BattleMath.Exp(other));
            Near(Math.Log(value), BattleMath.Log(value));
            Near(Math.Acos(other / 20), BattleMath.Acos(other / 20));
        }

        static void Near(double expected, double actual) =>
            Assert.True(Math.Abs(expected - actual) <= 3 * (Math.BitIncrement(Math.Abs(expected)) - Math.Abs(expected)),
                $"{actual:R} for {expected:R}");
    }

    // As in .NET 10; .NET 11 would return "1.1999999999999999555910790150".
    [Theory]
    [InlineData(1.2, "1.2")]
    [InlineData(-1.2, "-1.2")]
    [InlineData(0.1 + 0.2, "0.3")]
    [InlineData(1 / 3.0, "0.333333333333333")]
    [InlineData(2 / 3.0, "0.666666666666667")]
    [InlineData(0.09545454545454546, "0.0954545454545454")]
    [InlineData(0.9999999999999995, "0.999999999999999")]
    [InlineData(0.9999999999999999, "1")]
    [InlineData(123456789012345.5, "123456789012346")]
    [InlineData(123456789012346.5, "123456789012346")]
    [InlineData(999999999999999.9, "1000000000000000")]
    [InlineData(1e-10 / 3, "0.0000000000333333333333333")]
    [InlineData(1.5e-28, "0.0000000000000000000000000002")]
    [InlineData(double.Epsilon, "0")]
    [InlineData(-0.0, "0")]
    public void A_decimal_has_15_digits_of_a_double(double value, string expected) =>
        Assert.Equal(expected, BattleMath.ToDecimal(value).ToString(CultureInfo.InvariantCulture));

    [Theory]
    [InlineData(0.2f, "0.2")]
    [InlineData(-1 / 3f, "-0.3333333")]
    [InlineData(1234567.5f, "1234568")]
    [InlineData(8388607.5f, "8388608")]
    [InlineData(1e-5f / 3, "0.000003333333")]
    public void A_decimal_has_7_digits_of_a_float(float value, string expected) =>
        Assert.Equal(expected, BattleMath.ToDecimal(value).ToString(CultureInfo.InvariantCulture));

    [Theory]
    [InlineData("1.2", 1.2)]
    [InlineData("-59.9999999999999999999999999", -59.99999999999999)]
    [InlineData("0.3333333333333333333333333333", 0.33333333333333337)]
    [InlineData("79228162514264337593543950335", 7.922816251426434E+28)]
    [InlineData("0.0000000000000000000000000001", 1.0000000000000001E-28)]
    public void A_decimal_becomes_the_same_double_everywhere(string value, double expected) =>
        Assert.Equal(expected, BattleMath.ToDouble(decimal.Parse(value, CultureInfo.InvariantCulture)));

    [Theory]
    [InlineData(0.25, 1, 0.2, 0.3)]
    [InlineData(-0.25, 1, -0.2, -0.3)]
    [InlineData(1.005, 2, 1, 1)]
    [InlineData(104.999995, 5, 105, 105)]
    public void A_half_is_rounded_to_even_or_away_from_zero(double value, int digits, double even, double away)
    {
        Assert.Equal(even, BattleMath.RoundTo(value, digits));
        Assert.Equal(away, BattleMath.RoundTo(value, digits, MidpointRounding.AwayFromZero));
    }

    [Theory]
    [InlineData(2.9, 2)]
    [InlineData(-2.9, -2)]
    [InlineData(2147483646.9, 2147483646)]
    [InlineData(1e10, int.MaxValue)]
    [InlineData(-1e10, int.MinValue)]
    [InlineData(double.NaN, 0)]
    [InlineData(double.PositiveInfinity, int.MinValue)]
    [InlineData(double.NegativeInfinity, int.MinValue)]
    public void An_integer_drops_the_fraction_and_stays_within_its_range(double value, int expected) =>
    Assert.Equal(expected, BattleMath.ToInt(value));

    [Theory]
    [InlineData(12345 + 7, 12445, 123, 10, 4)]
    [InlineData(12345, 12445, 123, 100, 7)]
    [InlineData(12345, 12445, 123, 0, 3942407)]
    [InlineData(12345, 12445, 123, -1, 0)]
    [InlineData(12345, -1, 123, 100, 45)]
    [InlineData(1, 4000000, 123, 100, -48)]
    [InlineData(0, 1, 124, 60, 4)]
    [InlineData(int.MinValue, 0, 1, -1, 0)]
    public void A_shuffled_number_is_the_same_everywhere(int start, int number, int factor, int modulus,
        int expected) =>
            Assert.Equal(expected, BattleMath.Shuffle(start, number, factor, modulus));
}
