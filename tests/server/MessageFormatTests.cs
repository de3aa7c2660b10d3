/// <summary>Tests how records are turned into the values of a message, and back.</summary>
public sealed class MessageFormatTests
{
    /// <summary>
    /// The values are sent in the order in which the properties are declared, so moving a property
    /// changes the message.
    /// </summary>
    sealed record Tree : IMessageValues
    {
        public int Height { get; init; }

        /// <summary>
        /// Sent as a WideText instead of a plain string.
        /// </summary>
        [Wide]
        public string Owner { get; init; } = "";
        public bool IsRipe { get; init; }
        public FightResultType State { get; init; }
        public List<Apple> Apples { get; init; } = [];

        /// <summary>
        /// Sent without a count in front, so both sides must know the length: a list that doesn't
        /// have exactly two entries is an ArgumentException.
        /// </summary>
        [Uncounted(2)]
        public List<string> Colors { get; init; } = [];
        public long? Planted { get; init; }
    }

    sealed record Apple : IMessageValues
    {
        public long Weight { get; init; }
        public string Kind { get; init; } = "";
        public float Sweetness { get; init; }
    }

    static readonly Tree tree = new()
    {
        Height = 7,
        Owner = "Anna",
        IsRipe = true,
        State = FightResultType.Win,
        Apples =
        [
            new()
            {
                Weight = 90,
                Kind = "red",
                Sweetness = 0.5f,
            },
            new() { Weight = 80 },
        ],
        Colors = ["green", "brown"],
        Planted = 5,
    };

    [Fact]
    public void Records_are_sent_value_by_value_and_read_back()
    {
        // The bool and the enum are sent as the ints 1 and 1. The 2 after them is the count of
        // apples, each of which follows with its three values; the second apple sends its defaults
        // "" and 0f. The two colors have no count.
        object[] sent = [7, new WideText("Anna"), 1, 1, 2, 90L, "red", 0.5f, 80L, "", 0f, "green", "brown", 5L];
        Assert.Equal(sent, MessageFormat.ToValues(tree));
        // Compares the values again instead of the records, because records compare their lists by
        // reference and a tree that was read back would never equal this one.
        Assert.Equal(sent, MessageFormat.ToValues(MessageFormat.Read<Tree>(new ReceivedValues(sent))));
        // A null at the end is not sent.
        Assert.Equal(sent[..^1], MessageFormat.ToValues(tree with { Planted = null }));
        Assert.Null(MessageFormat.Read<Tree>(new ReceivedValues(sent[..^1])).Planted);
        Assert.Throws<ArgumentException>(() => MessageFormat.ToValues(tree with { Colors = ["green"] }));
    }

    [Fact]
    public void Some_values_are_only_sent_in_certain_messages_and_some_lists_count_their_values()
    {
        // Without ripeness Bushels is left out, so the 4 directly after the 0 belongs to Seeds. It
        // counts values, not seeds: two seeds with two values each. In the other message 5 is
        // Bushels, and 2 stands for a single seed.
        object[] seedling = [0, 4, 1L, "a", 2L, "b", 9];
        object[] fruiting = [1, 5, 2, 3L, "c", 9];
        foreach (var sent in new object[][] { seedling, fruiting })
            Assert.Equal(sent, MessageFormat.ToValues(MessageFormat.Read<Harvest>(new ReceivedValues(sent))));
        Assert.Equal(2, MessageFormat.Read<Harvest>(new ReceivedValues(seedling)).Seeds.Count);
        Assert.Equal(5, MessageFormat.Read<Harvest>(new ReceivedValues(fruiting)).Bushels);
    }

    sealed record Harvest : IMessageValues
    {
        public bool IsRipe { get; init; }

        /// <summary>
        /// Present in the message only if IsRipe is true, which must therefore be declared, and
        /// read, earlier.
        /// </summary>
        [OnlyIf(nameof(IsRipe))]
        public int Bushels { get; init; }

        [CountedByValues]
        public List<Seed> Seeds { get; init; } = [];
        /// <summary>
        /// Comes after the list to show that reading stops at the right value.
        /// </summary>
        public int Baskets { get; init; }
    }

    sealed record Seed : IMessageValues
    {
        public long Size { get; init; }
        public string Kind { get; init; } = "";
    }

    [Fact]
    public void The_length_of_a_list_can_be_sent_before_other_values()
    {
        object[] sent = [2L, "oak", "red", "green", 9];
        var shelf = new Shelf
        {
            Wood = "oak",
            Jars = ["red", "green"],
            Height = 9,
        };
        Assert.Equal(sent, MessageFormat.ToValues(shelf));
        Assert.Equal(sent, MessageFormat.ToValues(MessageFormat.Read<Shelf>(new ReceivedValues(sent))));
    }

    sealed record Shelf : IMessageValues
    {
        /// <summary>
        /// Never set by the test: the 2 that is sent is taken from Jars. When reading, it tells how
        /// many of the later texts are jars, so that 9 is left for Height.
        /// </summary>
        [LengthOf(nameof(Jars))]
        public long JarCount { get; private init; }
        public string Wood { get; init; } = "";

        /// <summary>
        /// Needs no fixed length, unlike the colors of a tree, because JarCount has already sent
        /// it.
        /// </summary>
        [Uncounted]
        public List<string> Jars { get; init; } = [];
        public int Height { get; init; }
    }

    [Fact]
    public void A_text_or_a_record_at_the_end_can_be_left_out()
    {
        // The message may end after Stall, after Name or after the three values of Sample, hence
        // the counts 1, 2 and 5.
        object[] sent = [3, "Bert", 90L, "red", 0.5f];
        foreach (var count in new int[] { 1, 2, 5 })
            Assert.Equal(
                sent[..count],
                MessageFormat.ToValues(MessageFormat.Read<Seller>(new ReceivedValues(sent[..count])))
            );
        // A missing text is read as null, not as an empty one.
        Assert.Null(MessageFormat.Read<Seller>(new ReceivedValues(sent[..1])).Name);
    }

    sealed record Seller : IMessageValues
    {
        public int Stall { get; init; }
        public string? Name { get; init; }
        public Apple? Sample { get; init; }
    }

    /// <summary>
    /// The count claims int.MaxValue entries, but only one value follows, so the list ends with the
    /// message.
    /// </summary>
    [Fact]
    public void A_list_is_never_longer_than_its_message() =>
        Assert.Equal([3L], MessageFormat.Read<Basket>(new ReceivedValues([int.MaxValue, 3L])).Weights);

    sealed record Basket : IMessageValues
    {
        public List<long> Weights { get; init; } = [];
    }
}
