/*
 * Checks formula text by calling Expression directly with one named variable, for results, for
 * malformed input and for conversion to whole numbers.
 */
using Brindlefog.Guilds;

namespace Brindlefog.Tests;

public class ExpressionTests
{
    /// <summary>
    /// Powers group from the right, so 2 ^ 3 ^ 2 is 2 ^ 9 = 512, and bind tighter than a leading
    /// minus. In the last row round(2.5) has to give 2, since the other terms already add up to 13.
    /// </summary>
    [Theory]
    [InlineData("Level", 7)]
    [InlineData("2 + 3 * Level", 23)]
    [InlineData("(2 + 3) * Level", 35)]
    [InlineData("100 - 10 - 5", 85)]
    [InlineData("100 / 10 / 5", 2)]
    [InlineData("17 % 5 + .5", 2.5)]
    [InlineData("2 ^ 3 ^ 2", 512)]
    [InlineData("-2 ^ 2", -4)]
    [InlineData("2 ^ -1 * 4", 2)]
    [InlineData("2--3", 5)]
    [InlineData("1000 * 1.5 ^ (Level - 5)", 2250)]
    [InlineData("max(1, min(Level, 3)) + floor(2.7) + ceil(2.1) + round(2.5) + sqrt(16) + abs(-1)", 15)]
    public void Formulas_are_evaluated_with_the_usual_operator_precedence(string text, double result) =>
        Assert.Equal(result, Expression.Evaluate(text, "Level", 7), 1e-9);

    [Theory]
    [InlineData("")]
    [InlineData("2 +")]
    [InlineData("(2")]
    [InlineData("2)")]
    [InlineData("2 3")]
    [InlineData("1.2.3")]
    [InlineData("level")]
    [InlineData("Levels")]
    [InlineData("max(1)")]
    [InlineData("sin(1)")]
    public void Invalid_formulas_throw_an_exception_that_names_the_position(string text) =>
        Assert.Contains("at character", Assert.Throws<FormatException>(() => Expression.Evaluate(text, "Level", 7)).Message);

    /// <summary>
    /// A stack overflow cannot be caught in .NET and would end the whole test run, so 100,000
    /// nested levels must end in a FormatException.
    /// </summary>
    [Theory]
    [InlineData("(")]
    [InlineData("2 ^ ")]
    public void Formulas_with_too_many_levels_throw_an_exception_instead_of_crashing_the_program(string level) =>
        Assert.Throws<FormatException>(() => Expression.Evaluate(string.Concat(Enumerable.Repeat(level, 100_000)) + "1", "Level", 7));

    [Fact]
    public void Integer_results_are_rounded_down_and_clamped()
    {
        Assert.Equal(14, Expression.EvaluateToInt("Minutes * 2 + 0.9", "Minutes", 7));
        // 10 ^ 500 is beyond the range of a double and becomes infinity.
        Assert.Equal(int.MaxValue, Expression.EvaluateToInt("10 ^ Minutes", "Minutes", 500));
        // 0 / 0 is NaN, which no clamping to a range would turn into a number.
        Assert.Equal(0, Expression.EvaluateToInt("0 / 0", "Minutes", 7));
    }
}
