/*
 * Checks the bytes and text lines that pass between client and server, in both directions.
 * GameSender writes requests into a delegate that stands in for the connection, and the results
 * are compared with the sample session. FrameDecoder cuts a byte stream into messages and hands
 * each to a receiver, and TextProtocal turns text lines into a VarStore and back.
 */
using ClientNet;
using Common;
using Ordovan.Core.Var;
using SysUtils;
using Xunit;

namespace ClientTests.Net;

/// <summary>Tests of the format in which client and server send their messages.</summary>
public class WireTests : ClientTest
{
    [Fact]
    public void Client_messages_are_written_as_recorded()
    {
        var sent = new List<string>();
        var sender = new GameSender(new Listener().Receiver, (data, size) =>
        {
            // Only the first size bytes of the array belong to the message. It arrives here
            // without its frame, so it is compared with Step.Message and not with Step.Frame.
            sent.Add(Convert.ToHexString(data, 0, size));
            return true;
        });

        sender.Login("test", "pw", "4300927250");
        var role = List(args =>
        {
            args.AddInt(0);
            args.AddWideStr("Ada");
            args.AddInt(1001);
        });
        sender.CreateRole(role);
        sender.ChooseRole("Ada");
        sender.ClientReady();
        sender.Custom(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME, varStore: null);
        sender.Custom(ClientMsgDefine.CLIENT_CUSTOMMSG_CREATE_ROLE, List(args => args.AddInt(0)));
        sender.Custom(
            ClientMsgDefine.CLIENT_CUSTOMMSG_CREATE_ROLE,
            List(args =>
            {
                args.AddInt(1);
                args.AddInt(11001);
            })
        );
        sender.Custom(ClientMsgDefine.CLIENT_CUSTOMMSG_CONTINUE_ON_READY, varStore: null);
        sender.Custom(
            ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN,
            List(args =>
            {
                args.AddInt(1);
                args.AddString("C1");
            })
        );

        // The client's steps are compared as a sequence, so the calls above must keep the order of
        // the sample session.
        Assert.Equal(
            Golden.Steps.Where(step => !step.FromServer).Select(step => Convert.ToHexString(step.Message)),
            sent
        );
    }

    [Fact]
    public void Nested_lists_count_by_their_values_and_requests_with_too_many_are_refused()
    {
        var sent = new List<byte[]>();
        var sender = new GameSender(new Listener().Receiver, (data, size) =>
        {
            sent.Add(data[..size]);
            return true;
        });
        Assert.True(
            sender.Custom(
                7,
                List(args =>
                    args.AddObject(
                        List(nested =>
                        {
                            nested.AddInt(1);
                            nested.AddInt64(2);
                        })
                    )
                )
            )
        );
        // The count includes the message id: 7 and the two nested values make 3. The list around
        // them doesn't count as a value.
        Assert.Equal(3, sent.Single()[21]);

        Expect("32768 arguments");
        Assert.False(
            sender.Custom(
                7,
                List(args =>
                {
                    // With the id, 32767 arguments make 32768, one more than the 16-bit count can
                    // hold. The request must fail before anything is sent, so the list still has
                    // one entry.
                    for (var i = 0; i < short.MaxValue; i++)
                        args.AddInt(i);
                })
            )
        );
        Assert.Single(sent);
    }

    [Fact]
    public void A_recorded_session_gives_the_same_messages_however_it_is_split()
    {
        byte[] stream = [.. Golden.Steps.Where(step => step.FromServer).SelectMany(step => step.Frame)];
        var random = new Random(7);
        var unsplit = Play(_ => stream.Length);
        Assert.True(unsplit.Count >= Golden.Steps.Count(step => step.FromServer));
        Assert.Equal(unsplit, Play(_ => 1));
        // Pieces of 1 to 89 bytes end at varying places, also inside a frame or its end marker, so
        // the decoder has to keep the unfinished part for its next call.
        for (var i = 0; i < 20; i++)
            Assert.Equal(unsplit, Play(_ => random.Next(1, 90)));

        List<string> Play(Func<int, int> nextSize)
        {
            // Each run needs its own listener and decoder, since both keep state between calls.
            var listener = new Listener();
            var frames = new FrameDecoder(Const.MaxFrame);
            for (var start = 0; start < stream.Length; )
            {
                var size = Math.Min(nextSize(start), stream.Length - start);
                Assert.True(frames.Decode(stream.AsSpan(start, size), listener.Receiver.ProcessMsg));
                start += size;
            }
            var name = "";
            listener.Client.GetCurrentPlayer()!.QueryPropStringW("Name", ref name);
            Assert.Equal("Ada", name);
            return listener.Heard;
        }
    }

    /// <summary>
    /// A 00 follows each EE of the message, so that EE EE appears only as the end. An empty message
    /// is just that end.
    /// </summary>
    [Theory]
    [InlineData("01EE02", "01EE0002EEEE")]
    [InlineData("", "EEEE")]
    [InlineData("EEEE", "EE00EE00EEEE")]
    public void Frames_escape_the_end_marker_inside_a_message(string message, string frame) =>
        Assert.Equal(frame, Convert.ToHexString(new FrameDecoder(0).Encode(Convert.FromHexString(message))));

    /// <summary>
    /// The 1001 zero bytes hold no end marker and are one more than the limit of 1000.
    /// </summary>
    [Fact]
    public void A_frame_without_an_end_is_refused() =>
        Assert.False(new FrameDecoder(1000).Decode(new byte[1001], (_, _) => { }));

    /// <summary>
    /// The first character gives the type: $ for text, # for wide text and * for Base64, where AQID
    /// is the bytes 1, 2, 3. In wide text \xE9 is one character, é.
    /// </summary>
    [Theory]
    [InlineData("1 $abc", 2, "1, abc")]
    [InlineData("svrlist $name $127.0.0.1 9000 0", 5, "svrlist, name, 127.0.0.1, 9000, 0")]
    [InlineData(
        @"$a\x20b #\u4E2D\xE9 *AQID -5 1.5 12345678901",
        6,
        "a b, 中é, \u0001\u0002\u0003, -5, 1.5, 12345678901"
    )]
    public void Text_lines_are_read(string line, int count, string values)
    {
        Assert.True(TextProtocal.DeocdeMessage(line, out var store));
        Assert.Equal((count, values), (store.GetCount(), Listener.Text(store)));
    }

    /// <summary>
    /// In order: an address without its $, an unknown escape, incomplete Base64, and a bare percent
    /// sign, which the encoder writes as \x25.
    /// </summary>
    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData(@"$a\q")]
    [InlineData("*A")]
    [InlineData("$a%b")]
    public void Broken_text_lines_are_refused(string line) => Assert.False(TextProtocal.DeocdeMessage(line, out _));

    [Fact]
    public void Text_lines_come_back_as_they_were_written()
    {
        var store = List(args =>
        {
            args.AddInt(-7);
            args.AddString("a b%\\é");
            args.AddWideStr("中 x");
            // With a count of 0 the whole array is stored, as AQI= below holds both bytes.
            args.AddBytes([1, 2], bDump: true, start: 0, count: 0);
            args.AddDouble(0.25);
        });
        Assert.True(TextProtocal.EncodeMessage(store, out var line));
        // In plain text é becomes its two UTF-8 bytes, \xC3\xA9, while wide text is escaped by
        // character.
        Assert.Equal(@"-7 $a\x20b\x25\\\xC3\xA9 #\u4E2D\x20x *AQI= 0.25", line);
        Assert.True(TextProtocal.DeocdeMessage(line, out var back));
        Assert.Equal(Listener.Text(store), Listener.Text(back));
    }

    static VarStore List(Action<VarStore> fill)
    {
        var store = VarStore.CreateVarStore();
        fill(store);
        return store;
    }
}
