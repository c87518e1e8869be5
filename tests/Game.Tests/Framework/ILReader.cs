/*
 * Walks through the IL bytes of a method one instruction at a time. It looks up each opcode,
 * yields the string, method or field that its operand refers to, and then skips the operand by its
 * size. A wrong size would make the following operand bytes be read as opcodes.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Brindlefog.Tests;

/// <summary>Reads the IL of a method: its string literals, and the members that it reads or calls, in order.</summary>
static class ILReader
{
    static readonly Dictionary<short, OpCode> opCodes =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(opCode => opCode.Value);

    public static IEnumerable<object> ReadOperands(MethodBase method)
    {
        // Abstract methods, for example, have no body and give an empty sequence.
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } bytes)
            yield break;
        // Tokens in generic code may refer to type parameters, which can be resolved only with
        // these arguments.
        var typeArguments = method.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null;
        var methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var offset = 0; offset < bytes.Length;)
        {
            // 0xFE starts an opcode of two bytes. The cast wraps to a negative short, which is how
            // OpCode.Value holds it.
            var opCode = bytes[offset] == 0xFE ? opCodes[(short)(0xFE00 | bytes[offset + 1])] : opCodes[bytes[offset]];
            offset += opCode.Size;
            switch (opCode.OperandType)
            {
                case OperandType.InlineString:
                    yield return method.Module.ResolveString(BitConverter.ToInt32(bytes, offset));
                    break;
                case OperandType.InlineMethod or OperandType.InlineField:
                    yield return method.Module.ResolveMember(BitConverter.ToInt32(bytes, offset), typeArguments, methodArguments)!;
                    break;
            }
            // A switch holds a count and then four bytes per target, so three targets take 16
            // bytes.
            offset += opCode.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes, offset),
                _ => 4,
            };
        }
    }
}
