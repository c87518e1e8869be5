/*
 * Computes a formula's value by recursive descent while reading it, without building a tree first.
 * Evaluate starts with sums, which call products, then signs, powers and primaries, so the deeper
 * method binds tighter; brackets and function arguments start again at sums. The methods share one
 * position that only moves forward, and each leaves it behind what it has read. A syntax error
 * ends the evaluation with a FormatException.
 */
using System.Globalization;

namespace Brindlefog.Guilds;

/// <summary>
/// Evaluates a formula from the configuration, such as "1000 * 1.25 ^ (Level - 1)", without allocating. Supports + - * / % ^,
/// brackets, one variable and min, max, floor, ceil, round, sqrt and abs.
/// </summary>
public ref struct Expression
{
    /// <summary>
    /// Limits the EvaluateSigned calls open at once: 99 brackets around a number pass, 100 throw.
    /// </summary>
    const int MaxDepth = 100;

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
        var result = expression.EvaluateSum();
        // EvaluateSum stops at the first character it can't use, so "2 3" would yield 2 if the
        // rest weren't checked here.
        return expression.Next == '\0' ? result : throw expression.CreateError("an operator");
    }

    /// <summary>Truncates the result and clamps it to the range of an <see cref="int"/>. NaN becomes 0.</summary>
    /// <exception cref="FormatException">The text isn't a valid formula.</exception>
    public static int EvaluateToInt(string text, string variable, double value)
    {
        var result = Evaluate(text, variable, value);
        // NaN passes through Clamp unchanged, so it needs its own case. 0 / 0 gives 0, 1 / 0 gives
        // int.MaxValue and -2.7 gives -2.
        return double.IsNaN(result) ? 0 : (int)Math.Clamp(result, int.MinValue, int.MaxValue);
    }

    /// <summary>The next character after white space; '\0' at the end.</summary>
    char Next
    {
        get
        {
            // Reading this property moves position, so text[position] is the character that a
            // caller has just tested.
            while (position < text.Length && char.IsWhiteSpace(text[position]))
                position++;
            return position < text.Length ? text[position] : '\0';
        }
    }

    double EvaluateSum()
    {
        var sum = EvaluateProduct();
        // The loop makes operators of equal rank group from the left: 10 - 4 - 3 is 3.
        while (true)
        {
            if (TryConsume('+'))
                sum += EvaluateProduct();
            else if (TryConsume('-'))
                sum -= EvaluateProduct();
            else
                return sum;
        }
    }

    /// <summary>
    /// Works in doubles, so dividing by zero throws nothing but gives infinity or NaN. The
    /// remainder keeps the sign of the left side: -7 % 3 is -1.
    /// </summary>
    double EvaluateProduct()
    {
        var product = EvaluateSigned();
        while (true)
        {
            if (TryConsume('*'))
                product *= EvaluateSigned();
            else if (TryConsume('/'))
                product /= EvaluateSigned();
            else if (TryConsume('%'))
                product %= EvaluateSigned();
            else
                return product;
        }
    }

    double EvaluateSigned()
    {
        // Brackets and powers both call this method again, and a stack overflow would end the program.
        if (++depth > MaxDepth)
            throw CreateError("fewer brackets or powers");
        var isNegative = false;
        // Each minus flips the sign, so "- -2" is 2.
        while (Next is '-' or '+')
            isNegative ^= text[position++] == '-';
        var power = EvaluatePower();
        depth--;
        return isNegative ? -power : power;
    }

    /// <summary>Right-associative, and stronger than a sign: 2 ^ 3 ^ 2 is 2 ^ 9, and -2 ^ 2 is -4.</summary>
    double EvaluatePower()
    {
        var factor = EvaluatePrimary();
        // Reading the exponent with its sign allows 2 ^ -1, which is 0.5.
        return TryConsume('^') ? Math.Pow(factor, EvaluateSigned()) : factor;
    }

    double EvaluatePrimary()
    {
        if (TryConsume('('))
            return CloseBracket(EvaluateSum());
        if (char.IsAsciiDigit(Next) || Next == '.')
            return ReadNumber();
        if (!char.IsAsciiLetter(Next))
            throw CreateError("a number");

        var start = position;
        while (position < text.Length && char.IsAsciiLetterOrDigit(text[position]))
            position++;
        var name = text[start..position];
        // The comparison is case-sensitive, and the variable wins over a function of the same
        // name.
        return name.SequenceEqual(variable) ? value : EvaluateFunction(name, start);
    }

    double ReadNumber()
    {
        var start = position;
        // Takes digits and points in any mix and leaves it to TryParse to reject "1.2.3".
        while (position < text.Length && (char.IsAsciiDigit(text[position]) || text[position] == '.'))
            position++;
        return double.TryParse(text[start..position], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw CreateError("a number", start);
    }

    double EvaluateFunction(ReadOnlySpan<char> name, int start)
    {
        // A name without a bracket counts as a misspelt variable, so the error asks for the
        // variable at the start of the name.
        if (!TryConsume('('))
            throw CreateError(variable, start);
        var first = EvaluateSum();
        // Each arm must consume the closing bracket; min and max do so in EvaluateSecondArgument.
        // Halves round to the even neighbour: round(2.5) is 2.
        return name switch
        {
            "min" => Math.Min(first, EvaluateSecondArgument()),
            "max" => Math.Max(first, EvaluateSecondArgument()),
            "floor" => CloseBracket(Math.Floor(first)),
            "ceil" => CloseBracket(Math.Ceiling(first)),
            "round" => CloseBracket(Math.Round(first)),
            "sqrt" => CloseBracket(Math.Sqrt(first)),
            "abs" => CloseBracket(Math.Abs(first)),
            _ => throw CreateError("a function", start),
        };
    }

    double EvaluateSecondArgument() => TryConsume(',') ? CloseBracket(EvaluateSum()) : throw CreateError("a comma");

    double CloseBracket(double result) => TryConsume(')') ? result : throw CreateError("a closing bracket");

    bool TryConsume(char expected)
    {
        if (Next != expected)
            return false;
        position++;
        return true;
    }

    readonly FormatException CreateError(string expected, int? at = null) => new($"\"{text}\" needs {expected} at character {(at ?? position) + 1}.");
}
