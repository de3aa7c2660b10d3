namespace Ordovan.Lanuch.XML;

/// <summary>
/// The parser for the simple XML of configuration files, which tolerates mistakes. Only attributes contain data: text
/// between tags is ignored, and entities are not decoded. A closing tag closes the innermost element, whatever its name
/// is.
/// </summary>
public sealed class XMLParser
{
    const char LT = '<';
    const char GT = '>';
    const char SLASH = '/';
    const char QMARK = '?';
    const char EXCLAMATION = '!';
    const char EQUALS = '=';
    const char QUOTE = '"';
    const char QUOTE2 = '\'';

    /// <summary>Returns a root node whose children are the top-level elements of the text.</summary>
    public XMLNode Parse(string content) => new Scan(content).ReadDocument();

    /// <summary>The state of the parser while it reads one text from start to end.</summary>
    ref struct Scan(string content)
    {
        readonly ReadOnlySpan<char> text = content;
        readonly Dictionary<string, string>.AlternateLookup<ReadOnlySpan<char>> names = new Dictionary<
            string,
            string
        >().GetAlternateLookup<ReadOnlySpan<char>>();
        readonly XMLNodeList open = [];
        XMLNode current = new();
        int position;

        public XMLNode ReadDocument()
        {
            var root = current;
            while (SkipPast(LT))
            {
                if (IsNext(QMARK))
                    SkipPast("?>");
                else if (IsNext(EXCLAMATION))
                    SkipDeclaration();
                else if (IsNext(SLASH))
                    Close();
                else
                    ReadElement();
            }
            return root;
        }

        readonly bool IsNext(char c) => position < text.Length && text[position] == c;

        /// <summary>Moves behind the next occurrence of the character. Returns false if there is none.</summary>
        bool SkipPast(char c)
        {
            var found = text[position..].IndexOf(c);
            position = found < 0 ? text.Length : position + found + 1;
            return found >= 0;
        }

        void SkipPast(string end)
        {
            var found = text[position..].IndexOf(end);
            position = found < 0 ? text.Length : position + found + end.Length;
        }

        void SkipDeclaration()
        {
            var remaining = text[position..];
            if (remaining.StartsWith("![CDATA["))
                SkipPast("]]>");
            else if (remaining.StartsWith("!--"))
                SkipPast("-->");
            else
                SkipPast(GT);
        }

        void Close()
        {
            SkipPast(GT);
            if (open.Pop() is { } parent)
                current = parent;
            else
                LogHelper.LogWarning("XMLParser: a closing tag without an open element at ", position);
        }

        void ReadElement()
        {
            var name = Name(text[position..SkipName(isAttribute: false)]);
            var node = new XMLNode { ["_name"] = name };
            current.Add(name, node);
            while (true)
            {
                while (position < text.Length && char.IsWhiteSpace(text[position]))
                    position++;
                if (position >= text.Length)
                    return;
                if (text[position] == GT)
                    break;
                if (text[position] == SLASH)
                {
                    position++;
                    if (!IsNext(GT))
                        continue;
                    position++;
                    return;
                }
                ReadAttribute(node);
            }
            position++;
            open.Push(current);
            current = node;
        }

        void ReadAttribute(XMLNode node)
        {
            var start = position;
            var key = AttributeName(text[start..SkipName(isAttribute: true)]);
            SkipSpace();
            if (!IsNext(EQUALS))
            {
                node[key] = "";
                return;
            }
            position++;
            SkipSpace();
            if (position >= text.Length)
                return;
            var quote = text[position];
            if (quote is not (QUOTE or QUOTE2))
            {
                node[key] = "";
                return;
            }
            start = ++position;
            var end = text[start..].IndexOf(quote);
            if (end < 0)
            {
                position = text.Length;
                return;
            }
            position = start + end + 1;
            node[key] = end == 0 ? "" : new string(text.Slice(start, end));
        }

        void SkipSpace()
        {
            while (position < text.Length && char.IsWhiteSpace(text[position]))
                position++;
        }

        /// <summary>Moves to the end of the name that starts here.</summary>
        int SkipName(bool isAttribute)
        {
            while (
                position < text.Length
                && !char.IsWhiteSpace(text[position])
                && text[position] != GT
                && text[position] != SLASH
                && !(isAttribute && text[position] == EQUALS)
            )
                position++;
            return position;
        }

        /// <summary>Returns a name as a string. Equal names share one string, which saves memory.</summary>
        readonly string Name(ReadOnlySpan<char> name)
        {
            if (names.TryGetValue(name, out var knownName))
                return knownName;
            var newName = new string(name);
            names[name] = newName;
            return newName;
        }

        /// <summary>
        /// Returns the key of an attribute: "@" and its name. Equal keys share one string, because a table can have
        /// thousands of rows.
        /// </summary>
        readonly string AttributeName(ReadOnlySpan<char> name)
        {
            Span<char> key = name.Length < 128 ? stackalloc char[name.Length + 1] : new char[name.Length + 1];
            key[0] = '@';
            name.CopyTo(key[1..]);
            return Name(key);
        }
    }
}
