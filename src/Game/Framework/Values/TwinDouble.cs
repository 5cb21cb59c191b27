namespace Quorvane.Game;

/// <summary>
/// A number kept as the sum of two doubles, so that a result rounds to a double as the exact one would. Made of IEEE
/// additions, products, divisions, roots and fused multiply-adds alone: every machine gets the same bits.
/// </summary>
internal readonly struct TwinDouble(double high, double low)
{
    public double High { get; } = high;
    public double Low { get; } = low;

    public static implicit operator TwinDouble(double value) => new(value, 0);

    public static TwinDouble Sum(double a, double b)
    {
        var sum = a + b;
        var part = sum - a;
        return new TwinDouble(sum, a - (sum - part) + (b - part));
    }

    public static TwinDouble Product(double a, double b)
    {
        var product = a * b;
        return new TwinDouble(product, Math.FusedMultiplyAdd(a, b, -product));
    }

    public static TwinDouble operator +(TwinDouble a, TwinDouble b)
    {
        var high = Sum(a.High, b.High);
        var low = Sum(a.Low, b.Low);
        var first = Ordered(high.High, high.Low + low.High);
        return Ordered(first.High, first.Low + low.Low);
    }

    public static TwinDouble operator -(TwinDouble a) => new(-a.High, -a.Low);

    public static TwinDouble operator -(TwinDouble a, TwinDouble b) => a + -b;

    public static TwinDouble operator *(TwinDouble a, TwinDouble b)
    {
        var product = Product(a.High, b.High);
        return Ordered(product.High, product.Low + (a.High * b.Low + a.Low * b.High));
    }

    public static TwinDouble operator /(TwinDouble a, TwinDouble b)
    {
        var first = a.High / b.High;
        var rest = a - b * first;
        var second = rest.High / b.High;
        rest -= b * second;
        return Ordered(first, second) + rest.High / b.High;
    }

    public static TwinDouble Sqrt(TwinDouble value)
    {
        if (value.High <= 0) return 0;
        var root = Math.Sqrt(value.High);
        return Ordered(root, (value - Product(root, root)).High / (2 * root));
    }

    /// <summary>
    /// coefficients[0] + coefficients[1]·x + coefficients[2]·x² + …, for a small x. Later terms add so little that
    /// plain doubles do.
    /// </summary>
    public static TwinDouble Series(TwinDouble[] coefficients, TwinDouble x)
    {
        const int exactTerms = 4;
        var tail = 0.0;
        for (var i = coefficients.Length - 1; i >= exactTerms; i--) tail = tail * x.High + coefficients[i].High;
        TwinDouble sum = tail;
        for (var i = exactTerms - 1; i >= 0; i--) sum = sum * x + coefficients[i];
        return sum;
    }

    /// <summary>The same as <see cref="Sum"/>, for a second number that is the smaller one.</summary>
    private static TwinDouble Ordered(double a, double b)
    {
        var sum = a + b;
        return new TwinDouble(sum, b - (sum - a));
    }
}
