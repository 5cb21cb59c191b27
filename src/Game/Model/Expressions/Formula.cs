using System.Globalization;

namespace Quorvane.Game;

/// <summary>A text that can't be read as a formula.</summary>
public sealed class FormulaException(string message) : Exception(message);

/// <summary>
/// A readable arithmetic and logic text, parsed once and evaluated as often as wanted. Truth counts 1, what isn't true 0;
/// a name that nobody sets is 0. Arithmetic binds more loosely than comparisons and logic: "a+b>c" is a plus the truth of "b>c".
/// </summary>
public abstract class Formula
{
    public abstract double Value(Func<string, double> names);

    public bool Holds(Func<string, double> names) => Value(names) > 0;

    public static Formula ParseNumber(string text) => FormulaParser.Number(text.Trim());
    public static Formula ParseLogic(string text) => FormulaParser.Logic(text.Trim());

    internal sealed class Constant(double value) : Formula
    {
        public override double Value(Func<string, double> names) => value;
    }

    internal sealed class Name(string name) : Formula
    {
        public override double Value(Func<string, double> names) => names(name);
    }

    /// <summary>Works through its parts from left to right.</summary>
    internal sealed class Fold(Formula[] parts, Func<double, double, double> step) : Formula
    {
        public override double Value(Func<string, double> names)
        {
            var value = parts[0].Value(names);
            for (var i = 1; i < parts.Length; i++) value = step(value, parts[i].Value(names));
            return value;
        }
    }

    /// <summary>"and" and "or" stop at the first part that decides.</summary>
    internal sealed class Chain(Formula[] parts, bool stopsAt) : Formula
    {
        public override double Value(Func<string, double> names)
        {
            foreach (var part in parts)
            {
                if (part.Holds(names) == stopsAt) return stopsAt ? 1 : 0;
            }
            return stopsAt ? 0 : 1;
        }
    }

    internal sealed class Odd(Formula[] parts) : Formula
    {
        public override double Value(Func<string, double> names)
        {
            var count = 0;
            foreach (var part in parts) count += part.Holds(names) ? 1 : 0;
            return count & 1;
        }
    }

    internal sealed class Not(Formula part) : Formula
    {
        public override double Value(Func<string, double> names) => part.Holds(names) ? 0 : 1;
    }

    internal sealed class Compare(Formula left, Formula right, Func<double, double, bool> test) : Formula
    {
        public override double Value(Func<string, double> names) => test(left.Value(names), right.Value(names)) ? 1 : 0;
    }

    internal sealed class Call(Formula[] arguments, Func<double[], double> function) : Formula
    {
        public override double Value(Func<string, double> names)
        {
            var values = new double[arguments.Length];
            for (var i = 0; i < values.Length; i++) values[i] = arguments[i].Value(names);
            return function(values);
        }
    }

    public static string Write(long number) => number.ToString(CultureInfo.InvariantCulture);
}
