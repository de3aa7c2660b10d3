using ClientTests.Data;
using Common;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Xunit;

public class BuffTests : OnlineTest
{
    const int Answer = 1;
    const int Update = 2;
    const int OnPlayer = 0;

    [Fact]
    public void One_answer_serves_all_pending_requests_and_replaces_the_known_buffs()
    {
        API.Buff.Init();
        var heard = new List<string>();
        void Hears(string who) =>
            API.Buff.QueryRoleBuff("P7", QUERYTYPE.ALL, (_, buffs) =>
                heard.Add($"{who}: {string.Join(' ', buffs.mBuffList)} {string.Join(' ', buffs.mEffectList)}")
            );

        Hears("a");
        Hears("b");
        SendToClient(
            Custom(
                ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER,
                Answer,
                "P7",
                OnPlayer,
                (int)QUERYTYPE.ALL,
                4,
                11,
                "1",
                12,
                "1",
                0,
                "2",
                13,
                "3"
            )
        );
        Assert.Equal(["a: 1 3 ", "b: 1 3 "], heard);

        // None of these answers may call anybody: nobody is waiting for them any more. The first one announces more
        // buffs than it contains.
        SendToClient(
            Custom(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER, Update, "P7", OnPlayer, (int)QUERYTYPE.EFFECT, 9, 5, 6),
            Custom(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER, Update, "P8", OnPlayer, (int)QUERYTYPE.EFFECT, 1, 5)
        );
        Assert.Equal(2, heard.Count);
        Hears("c");
        SendToClient(
            Custom(ServerMsgDefine.SERVER_CUSTOMMSG_BUFFER, Answer, "P7", OnPlayer, (int)QUERYTYPE.EFFECT, 2, 5, 6)
        );
        Assert.Equal("c:  5 6", heard[^1]);
    }
}
