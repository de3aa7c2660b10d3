namespace Common;

/// <summary>
/// The form of texts that each player reads in their own language, in mails, tips and the chat: a text key, "#", and
/// the values for its placeholders, separated by commas.
/// </summary>
public static class CodedTexts
{
    /// <summary>A value that says that the next value is itself a text key.</summary>
    public const string KeyFollows = "@";

    /// <summary>
    /// The beginning of a value with the amounts of all resources. Readers only see the amounts that aren't 0.
    /// </summary>
    public const string Goods = "goods:";

    /// <summary>The character between several coded texts in a mail.</summary>
    public const char Separator = '\uFFE3';

    // The characters around a coded text in a chat message.
    public const string ChatBegin = "┫○ミ";
    public const string ChatEnd = "Ψж┢";
}
