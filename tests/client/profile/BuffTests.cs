/*
 * Feeds the client hand-made buff messages and records what its pending requests get to hear.
 * Requests queue up until an answer arrives, which serves them together and ends them. Later
 * updates must leave those handlers alone, and a new request must see the new state without
 * remains of the old.
 */
using ClientTests.Data;
using Common;
using Ordovan.GameLogic;
using Xunit;
using static ClientTests.Net.Messages;

public class BuffTests : OnlineTest
{
    [Fact]
    public void One_answer_serves_all_pending_requests_and_replaces_the_known_buffs()
    {
        API.Buff.Init();
        var heard = new List<string>();

        RequestBuffs("a");
        RequestBuffs("b");
        SendToClient(
            Message(
                S2C_BUFF_SUBMSG.SC_SUB_QUERY_BUFFER,
                new()
                {
                    Target = "P7",
                    Kind = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_PLAYER,
                    Form = QUERYTYPE.ALL,
                    All =
                    [
                        new() { Effect = 11, Buff = "1" },
                        new() { Effect = 12, Buff = "1" },
                        new() { Effect = 0, Buff = "2" },
                        new() { Effect = 13, Buff = "3" },
                    ],
                }
            )
        );
        // Buff 1 comes with two effects but is listed once, and buff 2 is left out because its
        // effect is 0. The effect list is empty, hence the space at the end.
        Assert.Equal(["a: 1 3 ", "b: 1 3 "], heard);

        // All requests have been answered, so later answers must not call their handlers again. The first one announces
        // more effects than it contains.
        const int wrongCount = 9;
        SendToClient(
            Custom(
                ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER,
                (int)S2C_BUFF_SUBMSG.ON_UPDATE_BUFF,
                "P7",
                (int)EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_PLAYER,
                (int)QUERYTYPE.EFFECT,
                wrongCount,
                5,
                6
            ),
            EffectsOf(S2C_BUFF_SUBMSG.ON_UPDATE_BUFF, "P8", 5)
        );
        // Still the two entries from before: neither the message with the wrong count nor the one
        // for P8 reached a handler.
        Assert.Equal(2, heard.Count);
        RequestBuffs("c");
        SendToClient(EffectsOf(S2C_BUFF_SUBMSG.SC_SUB_QUERY_BUFFER, "P7", 5, 6));
        // The answer holds effects alone, so buffs 1 and 3 are gone and two spaces follow the
        // colon.
        Assert.Equal("c:  5 6", heard[^1]);

        void RequestBuffs(string name) =>
            API.Buff.QueryRoleBuff("P7", QUERYTYPE.ALL, (_, buffs) =>
                heard.Add($"{name}: {string.Join(' ', buffs.mBuffList)} {string.Join(' ', buffs.mEffectList)}")
            );
    }

    static byte[] EffectsOf(S2C_BUFF_SUBMSG answer, string player, params List<int> effects) =>
        Message(
            answer,
            new()
            {
                Target = player,
                Kind = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_PLAYER,
                Form = QUERYTYPE.EFFECT,
                Effects = effects,
            }
        );

    static byte[] Message(S2C_BUFF_SUBMSG answer, BuffList buffs) =>
        Custom(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER, [(int)answer, .. MessageFormat.ToValues(buffs)]);
}
