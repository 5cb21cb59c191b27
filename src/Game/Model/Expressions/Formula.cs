namespace Quorvane.Game;

/// <summary>
/// An arithmetic and logic expression about a subject. It is parsed once, and evaluated as often as needed. True is 1,
/// and false is 0. Arithmetic binds more loosely than comparisons and logic: "a+b>c" is a plus the value of "b>c".
/// </summary>
public abstract class Formula<T>
{
    public abstract double Value(T subject);

    public bool Holds(T subject) => Value(subject) > 0;

    internal sealed class Constant(double value) : Formula<T>
    {
        public override double Value(T subject) => value;
    }

    internal sealed class Name(Func<T, double> ask) : Formula<T>
    {
        public override double Value(T subject) => ask(subject);
    }

    internal sealed class Negative(Formula<T> part) : Formula<T>
    {
        public override double Value(T subject) => -part.Value(subject);
    }

    /// <summary>Combines its parts from left to right.</summary>
    internal sealed class Fold(Formula<T>[] parts, Func<double, double, double> step) : Formula<T>
    {
        public override double Value(T subject)
        {
            var value = parts[0].Value(subject);
            for (var i = 1; i < parts.Length; i++) value = step(value, parts[i].Value(subject));
            return value;
        }
    }

    /// <summary>A chain of "and" or "or". It stops at the first part that decides.</summary>
    internal sealed class Chain(Formula<T>[] parts, bool stopsAt) : Formula<T>
    {
        public override double Value(T subject)
        {
            foreach (var part in parts)
            {
                if (part.Holds(subject) == stopsAt) return stopsAt ? 1 : 0;
            }
            return stopsAt ? 0 : 1;
        }
    }

    /// <summary>True if an odd number of the parts are true.</summary>
    internal sealed class Odd(Formula<T>[] parts) : Formula<T>
    {
        public override double Value(T subject)
        {
            var count = 0;
            foreach (var part in parts) count += part.Holds(subject) ? 1 : 0;
            return count & 1;
        }
    }

    internal sealed class Not(Formula<T> part) : Formula<T>
    {
        public override double Value(T subject) => part.Holds(subject) ? 0 : 1;
    }

    internal sealed class Compare(Formula<T> left, Formula<T> right, Func<double, double, bool> test) : Formula<T>
    {
        public override double Value(T subject) => test(left.Value(subject), right.Value(subject)) ? 1 : 0;
    }

    internal sealed class Call(Formula<T>[] arguments, FormulaFunction function) : Formula<T>
    {
        public override double Value(T subject)
        {
            Span<double> values = stackalloc double[arguments.Length];
            for (var i = 0; i < values.Length; i++) values[i] = arguments[i].Value(subject);
            return function.Work(values);
        }
    }
}
