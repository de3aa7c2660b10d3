/*
 * Decodes the bytes of a method body one instruction at a time, while the caller enumerates them.
 * Jump targets come out as offsets from the start of the body, so CodeFlow can compare them with
 * the offset of a later instruction.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace ContentTool.Code;

/// <summary>An instruction in the compiled code of a method.</summary>
/// <param name="Operand">A number, the token of a member, or the offset to which the instruction jumps.</param>
readonly record struct Instruction(int At, int Next, OpCode Code, int Operand, int[]? Cases = null);

/// <summary>A reader for the compiled code of a method.</summary>
static class Instructions
{
    const byte TwoBytes = 0xFE;

    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes)
        .GetFields(BindingFlags.Public | BindingFlags.Static)
        .Select(static field => (OpCode)field.GetValue(null)!)
        .ToDictionary(static code => code.Value);

    public static IEnumerable<Instruction> Of(byte[] body)
    {
        for (var at = 0; at < body.Length; )
        {
            var start = at;
            // The cast makes two-byte codes negative, as OpCode.Value has them: FE 01 is looked up
            // as -511.
            var code = codes[body[at] == TwoBytes ? (short)(TwoBytes << 8 | body[at + 1]) : body[at]];
            at += code.Size;
            if (code.OperandType == OperandType.InlineSwitch)
            {
                var cases = new int[BitConverter.ToInt32(body, at)];
                at += 4;
                // Cases count from the end of the whole jump list. For a switch at 10 with two
                // cases, that is 11 + 4 + 8 = 23, so a stored 5 leads to 28.
                var next = at + 4 * cases.Length;
                for (var i = 0; i < cases.Length; i++, at += 4)
                    cases[i] = next + BitConverter.ToInt32(body, at);
                yield return new(start, next, code, Operand: 0, cases);
                continue;
            }
            // Jumps count from the end of their operand: a short one at 10 with the byte 3 leads
            // to 11 + 1 + 3 = 15. Eight-byte constants are only skipped and give 0.
            var (size, operand) = code.OperandType switch
            {
                OperandType.InlineNone => (0, 0),
                OperandType.ShortInlineBrTarget => (1, at + 1 + (sbyte)body[at]),
                OperandType.ShortInlineI or OperandType.ShortInlineVar => (1, body[at]),
                OperandType.InlineVar => (2, BitConverter.ToUInt16(body, at)),
                OperandType.InlineBrTarget => (4, at + 4 + BitConverter.ToInt32(body, at)),
                OperandType.InlineI8 or OperandType.InlineR => (8, 0),
                _ => (4, BitConverter.ToInt32(body, at)),
            };
            at += size;
            yield return new(start, at, code, operand);
        }
    }
}
