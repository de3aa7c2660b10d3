using System.Globalization;

namespace Common;

public static partial class PlayerNames
{
    /// <summary>
    /// Letters of many alphabets, beginning with two Turkish ones. At the same position, <see cref="Drawn"/> has a
    /// letter that looks the same in the game's fonts.
    /// </summary>
    const string Twins =
            "ıİАВЕЅІЈКМНОРСТУХаеорсухѕіјΑΒΕΖΗΙΚΜΝΟΡΤΥΧονρϹϲͿϳҮһӀӏԁԚԛԜԝɡЀѐЁёЇїӒӓӔӕӦӧӯӱΪΫĐƉӘәǝӨөѲѳϴϷϸћӠӡ"
            + "ΓΠΦϕɸͶͷɜƂϵѰѱɛԑƞƩɅɩĸͻϽ’ʙʜʼʹʻȷǀჿՕՍẟɑ"
            + "ႭძʘƘƙɦҎҏϾͼϿͽϜƲɓƥҲҳӼӽՓΘƐҜҝ"
            + "ㅣ丨ーㅡカロ囗ニハトタエへべぺりチムㄙヌオヒノ曰己巳"
            // Letters with a dot below, which is hardly visible.
            + "ẠạẸẹỊịỌọỤụỴỵḄḅḌḍḤḥḲḳḶḷṂṃṆṇṚṛṢṣṬṭṾṿẈẉẒẓ\u0958\u0959\u095A\u095B\u095C\u095D\u095E\u095F",
        Drawn =
            "iIABESIJKMHOPCTYXaeopcyxsijABEZHIKMNOPTYXovpCcJjYhIIdQqWwgÈèËëÏïÄäÆæÖöȳÿÏŸÐÐƏəəƟɵƟɵƟÞþħƷʒ"
            + "ГПФффИизБєΨψεεηΣΛικɔƆ'вн'''jIoOUδα"
            + "ZdOKkhPpCcƆɔFUbþXxXxФƟԐКк"
            + "II一一力口口二八卜夕工ヘベペリ千厶厶又才匕丿日已已"
            + "AaEeIiOoUuYyBbDdHhKkLlMmNnRrSsTtVvWwZz\u0915\u0916\u0917\u091C\u0921\u0922\u092B\u092F";

    // Letters of Arabic and of neighbouring languages. At the same position, Persian has the Persian letter that looks
    // the same in some part of a word.
    const string Neighbours =
        "\u064A\u0649\u06D0\u0626\u0643\u06AA\u06C1\u06BE\u06D5\u06C0\u0629\u0622\u0623\u0625\u0671\u0624";
    const string Persian =
        "\u06CC\u06CC\u06CC\u06CC\u06A9\u06A9\u0647\u0647\u0647\u0647\u0647\u0627\u0627\u0627\u0627\u0648";

    /// <summary>Returns whether players would mistake one name for the other.</summary>
    public static bool LookAlike(string name, string other)
    {
        var reader = new Reader(name);
        var otherReader = new Reader(other);
        while (true)
        {
            var letter = reader.Next();
            var otherLetter = otherReader.Next();
            if (letter != otherLetter && !LookAlike(letter, otherLetter))
                return false;
            if (letter == End)
                return true;
        }
    }

    static bool LookAlike(char letter, char other)
    {
        // Compare before replacing letters by their lookalikes: a capital may have one where its small letter has none.
        if (char.ToUpperInvariant(letter) == char.ToUpperInvariant(other))
            return true;
        letter = LookOf(letter);
        other = LookOf(other);
        return char.ToUpperInvariant(letter) == char.ToUpperInvariant(other) || StrokeOf(letter) == StrokeOf(other);
    }

    const char End = '\0';

    /// <summary>
    /// A reader that goes through a name letter by letter, without the signs that people overlook. It allocates
    /// nothing, because each new name is compared with all others.
    /// </summary>
    struct Reader(string name)
    {
        /// <summary>
        /// Whether spaces and vowel signs don't matter, because the name has Hebrew or Arabic letters. Persian writes
        /// the parts of a name apart, half apart or joined, and stretches letters. Both can leave vowels out.
        /// </summary>
        readonly bool ignoresSpacing = name.AsSpan().ContainsAnyInRange((char)LastAccent, LastPersian);

        int index;
        char last;

        /// <summary>
        /// Returns the next letter. Two letters that look like one together are returned as that one.
        /// </summary>
        public char Next()
        {
            var letter = ReadLetter();
            var afterLetter = this;
            var next = ReadLetter();
            var joined = Joined(LookOf(letter), LookOf(next));
            if (joined != End)
                return joined;
            // The two letters don't look like one, so the second is read again at the next call.
            this = afterLetter;
            return letter;
        }

        char ReadLetter()
        {
            while (index < name.Length && IsOverlooked(name[index]))
                index++;
            if (index == name.Length)
            {
                last = End;
                return End;
            }
            last = name[index];
            index++;
            return last;
        }

        readonly bool IsOverlooked(char sign) =>
            sign switch
            {
                '.' or '\'' or '’' or '·' => true,
                ' ' => ignoresSpacing,
                < (char)LastAccent => false,
                // Ignore a dot below a Thai or Hindi letter, and the character that stretches Arabic letters.
                '\u0E3A' or '\u093C' or '\u0640' => true,
                _ when sign == HalfSpace[0] => true,
                // Accents count only in alphabets that need them, such as Hindi, Thai or Japanese.
                _ => char.GetUnicodeCategory(sign) == UnicodeCategory.NonSpacingMark
                    && (
                        ignoresSpacing || last is not (>= (char)LastAccent and < '\u0E80' or >= '\u3041' and < '\u3100')
                    ),
            };
    }

    /// <summary>Returns the letter that two letters side by side look like, or End.</summary>
    static char Joined(char one, char next) =>
        (one, next) switch
        {
            ('r', 'n') => 'm',
            ('v' or 'V', 'v' or 'V') => 'w',
            ('\u0E40', '\u0E40') => '\u0E41',
            ('\u0E4D', '\u0E32') => '\u0E33',
            _ => End,
        };

    static char LookOf(char letter) =>
        letter switch
        {
            <= '\u007F' => letter,
            _ when char.IsDigit(letter) => (char)('0' + (int)char.GetNumericValue(letter)),
            _ when Twins.IndexOf(letter) is >= 0 and var at => Drawn[at],
            _ when Neighbours.IndexOf(letter) is >= 0 and var at => Persian[at],
            _ => letter,
        };

    /// <summary>
    /// Returns the same character for letters that look alike: capital I, l, 1 and alef, or 0 and O.
    /// </summary>
    static char StrokeOf(char letter) =>
        letter switch
        {
            'I' or 'l' or '1' or '\u0627' => '|',
            '0' or 'o' => 'O',
            _ => letter,
        };
}
