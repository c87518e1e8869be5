using System.Globalization;

namespace Brindlefog.Guilds;

/// <summary>
/// Evaluates a formula from the configuration, such as "1000 * 1.25 ^ (Level - 1)", without allocating. Supports + - * / % ^,
/// brackets, one variable and min, max, floor, ceil, round, sqrt and abs.
/// </summary>
public ref struct Expression
{
    const int DeepestNesting = 100;

    readonly ReadOnlySpan<char> text;
    readonly string variable;
    readonly double value;
    int position;
    int depth;

    Expression(string text, string variable, double value)
    {
        this.text = text;
        this.variable = variable;
        this.value = value;
    }

    /// <exception cref="FormatException">The text isn't a valid formula.</exception>
    public static double Evaluate(string text, string variable, double value)
    {
        var expression = new Expression(text, variable, value);
        var result = expression.Sum();
        return expression.Next == '\0' ? result : throw expression.Mistake("an operator");
    }

    /// <summary>Truncates the result and clamps it to the range of an <see cref="int"/>. NaN becomes 0.</summary>
    /// <exception cref="FormatException">The text isn't a valid formula.</exception>
    public static int EvaluateToInt(string text, string variable, double value) =>
        Evaluate(text, variable, value) is var result && double.IsNaN(result) ? 0 : (int)Math.Clamp(result, int.MinValue, int.MaxValue);

    /// <summary>The next character after white space; '\0' at the end.</summary>
    char Next
    {
        get
        {
            while (position < text.Length && char.IsWhiteSpace(text[position]))
                position++;
            return position < text.Length ? text[position] : '\0';
        }
    }

    double Sum()
    {
        if (++depth > DeepestNesting)
            throw Mistake("fewer brackets");
        var sum = Product();
        while (true)
        {
            if (Take('+'))
                sum += Product();
            else if (Take('-'))
                sum -= Product();
            else
                break;
        }
        depth--;
        return sum;
    }

    double Product()
    {
        var product = Signed();
        while (true)
        {
            if (Take('*'))
                product *= Signed();
            else if (Take('/'))
                product /= Signed();
            else if (Take('%'))
                product %= Signed();
            else
                return product;
        }
    }

    double Signed()
    {
        var isNegative = false;
        while (Next is '-' or '+')
            isNegative ^= text[position++] == '-';
        var power = Power();
        return isNegative ? -power : power;
    }

    /// <summary>Right-associative, and stronger than a sign: 2 ^ 3 ^ 2 is 2 ^ 9, and -2 ^ 2 is -4.</summary>
    double Power()
    {
        var factor = Single();
        return Take('^') ? Math.Pow(factor, Signed()) : factor;
    }

    double Single()
    {
        if (Take('('))
            return Closed(Sum());
        if (char.IsAsciiDigit(Next) || Next == '.')
            return Number();
        if (!char.IsAsciiLetter(Next))
            throw Mistake("a number");

        var start = position;
        while (position < text.Length && char.IsAsciiLetterOrDigit(text[position]))
            position++;
        var name = text[start..position];
        return name.SequenceEqual(variable) ? value : Call(name, start);
    }

    double Number()
    {
        var start = position;
        while (position < text.Length && (char.IsAsciiDigit(text[position]) || text[position] == '.'))
            position++;
        return double.TryParse(text[start..position], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Mistake("a number", start);
    }

    double Call(ReadOnlySpan<char> name, int start)
    {
        if (!Take('('))
            throw Mistake(variable, start);
        var first = Sum();
        return name switch
        {
            "min" => Math.Min(first, Second()),
            "max" => Math.Max(first, Second()),
            "floor" => Closed(Math.Floor(first)),
            "ceil" => Closed(Math.Ceiling(first)),
            "round" => Closed(Math.Round(first)),
            "sqrt" => Closed(Math.Sqrt(first)),
            "abs" => Closed(Math.Abs(first)),
            _ => throw Mistake("a function", start),
        };
    }

    double Second() => Take(',') ? Closed(Sum()) : throw Mistake("a comma");

    double Closed(double result) => Take(')') ? result : throw Mistake("a closing bracket");

    bool Take(char expected)
    {
        if (Next != expected)
            return false;
        position++;
        return true;
    }

    readonly FormatException Mistake(string expected, int? at = null) => new($"\"{text}\" needs {expected} at character {(at ?? position) + 1}.");
}
