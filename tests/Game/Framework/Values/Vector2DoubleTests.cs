namespace Quorvane.Game.Tests;

public class Vector2DoubleTests
{
    private const double RootOfTwoInSingle = 1.41421353816986083984375;

    [Fact]
    public void Moving_gives_the_target_itself_once_it_is_in_reach()
    {
        Vector2Double start = new(0, 0), target = new(3, 4);
        Assert.Same(target, Vector2Double.MoveTowards(start, target, 5));
        Assert.Same(target, Vector2Double.MoveTowards(new(3, 4), target, 0));
    }

    [Theory]
    [InlineData(3, 4, 1, 0.6, 0.8)]
    [InlineData(3, 4, 0, 0, 0)]
    [InlineData(3, 4, -5, -3, -4)]
    [InlineData(1, 1, 1, 1 / RootOfTwoInSingle, 1 / RootOfTwoInSingle)]
    public void A_vector_moves_by_a_distance_towards_its_target(double x, double y, double distance, double expectedX,
        double expectedY) =>
            Is(expectedX, expectedY, Vector2Double.MoveTowards(new(0, 0), new(x, y), distance));

    [Fact]
    public void Lengths_are_rounded_to_single_precision_but_distances_are_not()
    {
        Assert.Equal(RootOfTwoInSingle, new Vector2Double(1, 1).magnitude);
        Assert.Equal(Math.Sqrt(2), Vector2Double.Distance(new(0, 0), new(1, 1)));
        Assert.Equal(0.02f, new Vector2Double(0.1, 0.1).sqrMagnitude);
    }

    [Fact]
    public void A_normalized_vector_has_a_length_of_one_or_zero()
    {
        var vector = new Vector2Double(3, 4);
        Is(0.6, 0.8, vector.normalized);
        Is(3, 4, vector);
        Is(0, 0, new Vector2Double(0.000001, 0).normalized);
        Is(0, 0, new Vector2Double(double.NaN, 1).normalized);
    }

    [Fact]
    public void Dividing_a_number_divides_the_vector() => Is(2, 4, 2 / new Vector2Double(4, 8));

    [Fact]
    public void Offsets_are_single_precision()
    {
        var moved = Vector2Double.GetPositionOffsetByAngle(new(0, 1), 90, 10);
        Is((float)-4.371139000186241E-08 * 10f, 11, moved);
    }

    [Theory]
    [InlineData(1, 0, 0, 5, 90)]
    [InlineData(1, 0, -2, 0, 180)]
    [InlineData(1, 1, 2, 2, 0)]
    [InlineData(0, 0, 1, 1, 0)]
    [InlineData(1, 0, 1, 1, 45)]
    public void The_angle_between_two_vectors_is_in_degrees(double x1, double y1, double x2, double y2,
        float expected) =>
            Assert.Equal(expected, Vector2Double.Angle(new(x1, y1), new(x2, y2)));

    [Fact]
    public void A_vector_has_only_two_components()
    {
        var vector = new Vector2Double(1, 2) { [1] = 5 };
        Assert.Equal(5, vector[1]);
        Assert.Equal("Invalid Vector2 index!", Assert.Throws<IndexOutOfRangeException>(() => vector[2]).Message);
    }

    private static void Is(double x, double y, Vector2Double vector)
    {
        Assert.Equal(x, vector.x);
        Assert.Equal(y, vector.y);
    }
}
