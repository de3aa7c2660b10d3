/*
 * Logs a client in to a local server with small replacements for both halves of the verification,
 * which share one XOR routine. On the client's side, QyVerify_GetLoginVerify keeps the key it is
 * given and writes it into the block, and the account and password are then encoded with that key.
 * On the server's side, Read compares the block with its own key and decodes both texts, or
 * answers null. The test checks the bytes that arrived, then the account that the server made of
 * them, and last a client that has no library.
 */
using ClientNet;
using Outside.Verification;

/// <summary>
/// Tests a login with a verification library on both sides, which proves that the client is genuine and encrypts the
/// account and the password.
/// </summary>
public sealed class VerificationJourney : ServerJourney
{
    const int Version = 900;

    /// <summary>
    /// XOR undoes itself, so the same call encrypts and decrypts. With key 5, the letter a (97)
    /// becomes 100, and 100 becomes 97 again. The cast keeps only the low eight bits of the key's
    /// effect.
    /// </summary>
    static byte[] Encrypt(int key, ReadOnlySpan<byte> bytes) =>
        [.. bytes.ToArray().Select(value => (byte)(value ^ key))];

    sealed class ServerVerification : IVerification
    {
        public List<string> ReceivedAccounts { get; } = [];
        public int Version => VerificationJourney.Version;

        public VerificationValues Begin() => new(new byte[32], 77, 1, 2, new byte[16], [1, 2, 3]);

        /// <summary>
        /// The account is recorded before the key is compared, so a refused login is listed too. It
        /// is recorded as it arrived, still encrypted, which lets the test look for the readable
        /// name in it.
        /// </summary>
        public (string, string)? Read(int key, byte[] block, byte[] account, byte[] password)
        {
            ReceivedAccounts.Add(System.Text.Encoding.UTF8.GetString(account));
            return block[0] == key ? (Text(account), Text(password)) : null;

            string Text(byte[] encrypted) => System.Text.Encoding.UTF8.GetString(Encrypt(key, encrypted));
        }
    }

    sealed class ClientVerification : IClientVerify
    {
        int key;

        public int QyVerify_GetVersion() => Version;

        public void QyVerify_SetClientCond(byte[] condition) { }

        public void QyVerify_SetClientCode(byte[] code) { }

        /// <summary>
        /// Keeps the whole key for Encode and puts its low byte into the block for Read. This must
        /// run before the account and password are encoded: with the initial key 0, XOR would leave
        /// them readable.
        /// </summary>
        public void QyVerify_GetLoginVerify(
            int port,
            string server,
            string device,
            int address,
            int dynamicKey,
            byte[] block
        ) => block[0] = (byte)(key = dynamicKey);

        public void QyVerify_GetRetEncodeVerify(
            string server,
            int dynamicKey,
            int port,
            byte[] info,
            string device,
            int address,
            byte[] block
        ) { }

        public void QyVerify_GetChooseRoleVerify(
            byte[] info,
            string server,
            int port,
            string device,
            int dynamicKey,
            byte[] roleName,
            int address,
            byte[] block
        ) { }

        public void QyVerify_GetSelectVerify(
            int dynamicKey,
            int function,
            string server,
            int port,
            string device,
            int objectSerial,
            int customSerial,
            int objectIdent,
            byte[] block
        ) { }

        public void QyVerify_GetCustomVerify(
            string server,
            int dynamicKey,
            int port,
            int customSerial,
            int argumentCount,
            string device,
            ReadOnlySpan<byte> arguments,
            byte[] block
        ) { }

        public bool QyVerify_EncodeAccount(string account, out byte[] encoded) => Encode(account, out encoded);

        public bool QyVerify_EncodePassword(string password, out byte[] encoded) => Encode(password, out encoded);

        public void QyVerify_Release() { }

        bool Encode(string text, out byte[] encrypted)
        {
            encrypted = Encrypt(key, System.Text.Encoding.UTF8.GetBytes(text));
            return true;
        }
    }

    /// <summary>
    /// Static because the call of the base constructor needs it, and no instance member can be used
    /// there. A further test in this class would share its list of accounts.
    /// </summary>
    static readonly ServerVerification serverSide = new();

    public VerificationJourney()
        : base(new LocalServer(new() { FixedTime = Noon, Verification = serverSide })) { }

    [Fact]
    public void Only_a_client_with_the_library_gets_in_and_its_password_travels_hidden()
    {
        qyVerify.Library = new ClientVerification();
        LogIn("anna", "secret");
        Player.Until(() => In(SceneType.CreatScene), "The client with the library did not get in");
        // Single also proves that just one login has reached the server, so this must stay ahead
        // of the second client.
        Assert.DoesNotContain("anna", Assert.Single(serverSide.ReceivedAccounts));
        Assert.Equal("anna", Server.Accounts.Check("anna", "secret").Result);

        // The account and password are the same ones that just worked, so only the missing library
        // can explain the refusal. The error code is read as four bytes after the first byte of
        // the message.
        using var clientWithoutLibrary = new TestClient(Server);
        clientWithoutLibrary.Login("anna", "secret");
        Assert.Equal(
            (int)EnumErrorCode.GS_LOGIN_EXPIRED,
            BitConverter.ToInt32(clientWithoutLibrary.Until(Common.GlobalServerMsg.SERVER_ERROR_CODE), 1)
        );
    }
}
