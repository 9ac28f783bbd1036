/*
 * Drives a ServerHost on a temporary folder through real sockets, HTTP and TLS on this machine.
 * Most tests build a host, then Connect opens a WebSocket, and Call sends a framed request and
 * reads frames through Receive until the matching answer comes. The folder outlives a host, so a
 * test can dispose one and start another on what it left behind. Options routes the second log
 * callback into the shared list of faults, which several tests check at their end. A shared
 * cancellation token limits most of the waiting.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text.Json.Nodes;
using DataMainServer.Auth;
using DataMainServer.DataUploadService;
using DataMainServer.System;
using WireRecords;

namespace LocalServer.Tests;

/// <summary>The server with a real folder, port and thread.</summary>
public sealed class ServerHostTests : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free one, so the real port has to be read from host.Address.
    /// </summary>
    private static readonly Uri AnyPort = new("ws://127.0.0.1:0");

    private readonly string folder = Directory.CreateTempSubdirectory("server-").FullName;
    private readonly List<string> faults = [];
    /// <summary>
    /// xUnit builds a new instance for each test case, so the five minutes count for one case and
    /// not for the class.
    /// </summary>
    private readonly CancellationTokenSource patience = new(TimeSpan.FromMinutes(5));

    private string DatabasePath => Path.Combine(folder, "server.db");

    /// <summary>
    /// Runs after the test method has finished and its using declarations have disposed the hosts,
    /// so the folder is no longer in use when it is deleted.
    /// </summary>
    public void Dispose()
    {
        patience.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task A_guest_is_warned_of_the_stop_and_known_after_it_by_a_token_that_no_file_holds()
    {
        string token, userId;
        using (var host = Start())
        {
            using var socket = await Connect(host);
            token = (await Call<NewGuestRes>(socket, new NewGuestReq())).AuthToken!;
            userId = (await Call<AuthenticateRes>(socket, new AuthenticateReq { AuthToken = token })).UserRep!.UserId!;
            // Disposing runs on a task of its own because this method must meanwhile read the
            // warning and answer the close.
            var stopping = Task.Run(host.Dispose, patience.Token);

            // Receive gives null at the close frame, so what remains here is the very last push
            // before it. A warning followed by another push would fail the type check.
            TBase? last = null;
            while (await Receive(socket) is { } frame) last = Messages.ReadPush(frame, isOfTables: false);
            // The server's close has already been read, so this sends the client's half without
            // waiting for another frame.
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, patience.Token);
            Assert.IsType<ServerUpcomingRestartEvt>(last);
            await stopping;
        }
        Assert.DoesNotContain(token, File.ReadAllText(DatabasePath));

        using var again = Start();
        using var later = await Connect(again);
        // The second host shares nothing with the first but the folder, so an equal user id shows
        // that the account was stored there.
        Assert.Equal(userId, (await Call<AuthenticateRes>(later, new AuthenticateReq { AuthToken = token })).UserRep!.UserId);
        Assert.Empty(faults);
    }

    [Fact]
    public async Task A_client_that_never_ends_its_message_is_dropped_and_holds_up_nobody()
    {
        using var host = Start();
        using var endless = await Connect(host);
        // The loop has no exit but an exception. If the server kept the connection, the token
        // would end it with a cancellation, and ThrowsAsync accepts just the exact type
        // WebSocketException, so the test would fail.
        await Assert.ThrowsAsync<WebSocketException>(async () =>
        {
            while (true) await endless.SendAsync(new byte[100_000], WebSocketMessageType.Binary, endOfMessage: false, patience.Token);
        });
        using var other = await Connect(host);
        Assert.NotNull((await Call<NewGuestRes>(other, new NewGuestReq())).AuthToken);
    }

    [Fact]
    public async Task The_longest_clip_goes_up_and_comes_down_over_HTTP()
    {
        using var host = Start();
        using var socket = await Connect(host);
        using var web = new HttpClient(new HttpClientHandler { UseProxy = false });
        var slot = await BeginClip(socket);
        byte[] clip = RandomNumberGenerator.GetBytes(Uploads.MostBytes);
        for (int i = 0; i < clip.Length; i += 20) clip[i] = 0x80;

        // Tuple elements are evaluated from left to right, and the order matters. One byte too
        // many is refused with 413 and leaves the slot usable, the longest clip is then taken with
        // 200, and a second one for the same slot gets 403.
        Assert.Equal((413, 200, 403), (await Put([.. clip, 1]), await Put(clip), await Put(clip)));
        var address = await EndClip(socket, slot);
        Assert.Equal(clip, await web.GetByteArrayAsync(address, patience.Token));
        Assert.Empty(faults);

        async Task<int> Put(byte[] body) =>
            (int)(await web.PutAsync(slot.PresignedURL, new ByteArrayContent(body), patience.Token)).StatusCode;
    }

    [Fact]
    public async Task Behind_a_proxy_players_are_told_its_address()
    {
        // The client still connects to host.Address. The public address merely shapes the links
        // that are handed out, with wss turned into https.
        using var host = new ServerHost(folder, Options() with { PublicAddress = new Uri("wss://games.example") }, AnyPort);
        using var socket = await Connect(host);
        Assert.StartsWith("https://games.example/uploads", (await BeginClip(socket)).PresignedURL);
    }

    [Fact]
    public async Task A_seasons_city_comes_over_HTTP_as_its_catalogue_lists_it()
    {
        using var host = Start();
        using var web = new HttpClient(new HttpClientHandler { UseProxy = false });
        string bundles = $"http://{host.Address.Authority}/bundles/Desktop/";
        var listed = JsonNode.Parse(await web.GetStringAsync(bundles + "catalog.json", patience.Token))!["BundlesByAssetBundleName"]!;
        using var archive = new ZipArchive(new MemoryStream(await web.GetByteArrayAsync(bundles + "city12", patience.Token)));
        // Assert.Single also demands that the archive has exactly one entry, whose full name must
        // equal the first asset path in the catalogue.
        Assert.Equal((string?)listed["city12"]!["AssetPaths"]![0], Assert.Single(archive.Entries).FullName);
    }

    [Fact]
    public async Task Beyond_this_machine_it_listens_only_with_a_certificate()
    {
        // Both refusals come out of the constructor, so there is no host to dispose. The first
        // address would be reachable from other machines without encryption, the second asks for
        // encryption without naming a certificate file.
        Assert.Contains("this machine only", Assert.Throws<StartFailure>(() => Start(new Uri("ws://0.0.0.0:0"))).Message);
        Assert.Contains("needs a certificate", Assert.Throws<StartFailure>(() => Start(new Uri("wss://127.0.0.1:0"))).Message);

        using var key = ECDsa.Create();
        string file = CertificateFile(new("CN=localhost", key, HashAlgorithmName.SHA256), key);
        using var certificate = X509CertificateLoader.LoadCertificateFromFile(file);
        using var host = new ServerHost(folder, Options(), new Uri("wss://127.0.0.1:0"), file);

        // The certificate is signed by itself and would fail the usual check, so the callback
        // accepts the one from the file and refuses others.
        using var web = new HttpClient(new HttpClientHandler
        {
            UseProxy = false, ServerCertificateCustomValidationCallback = (_, shown, _, _) => certificate.Equals(shown),
        });
        Assert.Contains("<h1>Privacy</h1>", await web.GetStringAsync($"https://{host.Address.Authority}/privacy", patience.Token));
    }

    /// <summary>It holds for some weeks, and a server runs for years.</summary>
    [Fact]
    public async Task A_renewed_certificate_is_shown_without_a_new_start()
    {
        using var key = ECDsa.Create();
        string file = CertificateFile(new("CN=first", key, HashAlgorithmName.SHA256), key);
        using var host = new ServerHost(folder, Options(), new Uri("wss://127.0.0.1:0"), file);
        // Leaves the file as a reader would find it in the middle of a renewal.
        File.WriteAllText(file, "half wri");
        // Two handshakes meet the broken file and both still get the former certificate, yet the
        // next line expects one fault and not two.
        Assert.Equal(("CN=first", "CN=first"), (await Shown(), await Shown()));
        Assert.Single(faults);
        // CertificateFile writes to the same path again, so the running host finds the new
        // certificate where it found the first.
        CertificateFile(new("CN=second", key, HashAlgorithmName.SHA256), key);
        Assert.Equal("CN=second", await Shown());

        // Opens a new connection for each look, since a certificate is shown during the handshake.
        // Its validity is waved through because the subject alone is compared.
        async Task<string?> Shown()
        {
            using var line = new TcpClient();
            await line.ConnectAsync(IPAddress.Loopback, host.Address.Port, patience.Token);
            await using var encrypted = new SslStream(line.GetStream(), false, (_, _, _, _) => true);
            await encrypted.AuthenticateAsClientAsync("localhost");
            return encrypted.RemoteCertificate?.Subject;
        }
    }

    /// <summary>A game trusts the authority's root alone, which hardly ever signs for a server itself.</summary>
    [Fact]
    public async Task Whatever_stands_between_its_certificate_and_the_root_is_shown_too()
    {
        using ECDsa rootKey = ECDsa.Create(), middleKey = ECDsa.Create(), key = ECDsa.Create();
        var (from, until) = (DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        using var root = Request("CN=root", rootKey, isAuthority: true).CreateSelfSigned(from, until);
        // Create returns a certificate without its private key. The key is joined to it here
        // because the middle one has to sign the next.
        using var middle = Request("CN=middle", middleKey, isAuthority: true).Create(root, from, until, [1]).CopyWithPrivateKey(middleKey);
        using var own = Request("CN=localhost", key, isAuthority: false).Create(middle, from, until, [2]);
        string file = Path.Combine(folder, "own.pem");
        // The server's own certificate comes first, then its issuer, then the private key. The
        // root is left out, as the client brings it along.
        File.WriteAllText(file, $"{own.ExportCertificatePem()}\n{middle.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}");
        using var host = new ServerHost(folder, Options(), new Uri("wss://127.0.0.1:0"), file);

        using var line = new TcpClient();
        await line.ConnectAsync(IPAddress.Loopback, host.Address.Port, patience.Token);
        await using var encrypted = new SslStream(line.GetStream());
        // The client trusts this root and is not given the middle certificate, so the chain can be
        // completed only if the server sends that one.
        var policy = new X509ChainPolicy { TrustMode = X509ChainTrustMode.CustomRootTrust, RevocationMode = X509RevocationMode.NoCheck };
        policy.CustomTrustStore.Add(root);
        // This is the check itself: it throws when the chain doesn't lead to the trusted root.
        await encrypted.AuthenticateAsClientAsync(new() { TargetHost = "localhost", CertificateChainPolicy = policy }, patience.Token);

        static CertificateRequest Request(string name, ECDsa key, bool isAuthority)
        {
            var request = new CertificateRequest(name, key, HashAlgorithmName.SHA256);
            // Root and middle must be marked as authorities to count as issuers. The 0 has no
            // effect, because the argument before it says there is no limit on the path length.
            request.CertificateExtensions.Add(new X509BasicConstraintsExtension(isAuthority, false, 0, true));
            return request;
        }
    }

    [Fact]
    public void One_server_holds_a_folder_and_it_keeps_its_port_unless_that_is_taken()
    {
        // Listening on port 0 yields a port that is certainly occupied until Stop is called below.
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        int taken = ((IPEndPoint)other.LocalEndpoint).Port;
        string portFile = Path.Combine(folder, "port");
        File.WriteAllText(portFile, $"{taken}");
        // No listen address is given, so the host turns to the port file. If that says 5100 and
        // 5100 is taken, it listens elsewhere, say on 5200, and the file then says 5200.
        using (var host = new ServerHost(folder, Options()))
        {
            Assert.NotEqual(taken, host.Address.Port);
            Assert.Equal($"{host.Address.Port}", File.ReadAllText(portFile));
            Assert.Equal($"An open game or another server is using the folder {folder}: close that first, or take another with --data DIR.", Assert.Throws<StartFailure>(() => Start()).Message);
            // Under this machine's other names somebody else may listen on the same port, and would hear what opens the account.
            foreach (string name in (string[])["127.0.0.1", "localhost", "[::1]"]) Assert.Equal(host.Address, Find($"ws://{name}:{host.Address.Port}"));
            Assert.Null(Find($"ws://127.0.0.1:{taken}"));
            Assert.Null(Find($"wss://friend.example:{host.Address.Port}"));
        }

        Assert.False(File.Exists(Path.Combine(folder, "address")));
        other.Stop();
        // The first host replaced the number in the file, so it is written again now that the port
        // is free.
        File.WriteAllText(portFile, $"{taken}");
        using var again = new ServerHost(folder, Options());
        Assert.Equal(taken, again.Address.Port);

        Uri? Find(string address) => ServerFolder.FindServer(folder, new Uri(address));
    }

    /// <summary>The game may be started at the same moment, and another program may listen where the server did the last time.</summary>
    [Theory]
    [InlineData("ws://127.0.0.1:5002"), InlineData("ws://127.0.0.1:5003")]
    public async Task A_server_that_is_just_starting_is_found_once_it_says_where_it_listens(string address)
    {
        var former = new Uri("ws://127.0.0.1:5002");
        using (var last = new ServerFolder(folder)) last.NoteAddress(former);
        using var starting = new ServerFolder(folder);
        // FindServer blocks while the folder is held by a server that hasn't told its address,
        // hence a task of its own.
        var found = Task.Run(() => ServerFolder.FindServer(folder, former));
        await Task.Delay(500, patience.Token);
        Assert.False(found.IsCompleted);
        Assert.Null(ServerFolder.FindServer(folder, former, waits: false));
        starting.NoteAddress(new Uri(address));
        // The search is for port 5002. If the starting server notes 5002, that address is
        // returned; if it notes 5003, the result is null, since whoever listens on 5002 is not
        // this folder's server.
        Assert.Equal(address == "ws://127.0.0.1:5002" ? former : null, await found.WaitAsync(patience.Token));
    }

    [Fact]
    public async Task A_new_account_is_soon_in_a_copy_and_later_ones_follow_every_quarter_of_an_hour()
    {
        var time = new HastyTime();
        using var host = new ServerHost(folder, Options() with { Time = time }, AnyPort);
        // The pauses double from one minute, 1, 2, 4, 8, and the next would be 16 but is held at
        // 15.
        Assert.Equal("1 2 4 8 15 15", string.Join(' ', await time.Pauses.WaitAsync(patience.Token)));
    }

    [Fact]
    public void A_damaged_database_is_set_aside_and_so_is_the_next()
    {
        Start().Dispose();
        byte[] scarred = File.ReadAllBytes(DatabasePath);
        // The slice must fit into the second half of the file, so the database needs at least
        // about 40,000 bytes or AsSpan throws.
        scarred.AsSpan(scarred.Length / 2, 20_000).Fill(0xEE);
        // The first is a real database with a broken middle, the second no database at all. Each
        // replaces whatever file the start before it left.
        foreach (byte[] damaged in new[] { scarred, "This was never a database."u8.ToArray() })
        {
            File.WriteAllBytes(DatabasePath, damaged);
            Start().Dispose();
        }

        // The second damaged file gets a name with a number, so the first one set aside is not
        // overwritten.
        Assert.Equal(scarred, File.ReadAllBytes(DatabasePath + ".damaged"));
        Assert.Equal("This was never a database.", File.ReadAllText(DatabasePath + ".damaged2"));
        Assert.Equal(2, faults.Count(fault => fault.StartsWith("The server's database is damaged", StringComparison.Ordinal)));
    }

    [Fact]
    public void The_database_of_a_newer_version_is_left_alone()
    {
        using var server = new TestServer();
        // Records one more schema step than this program has done, which is how a database from a
        // newer version looks to it.
        server.Do<Database>(db => db.Run($"UPDATE schema_steps SET done = done + 1"));
        Assert.Contains("newer version", Assert.Throws<StartFailure>(() => server.Restart()).Message);
    }

    /// <summary>
    /// The id is looked up by the runtime type, as the parameter is declared as the base type. Call
    /// compares the front of this frame with incoming ones.
    /// </summary>
    private static byte[] Frame(TBase request) => Messages.Frame(Messages.Of(request.GetType()).Id, [0, 0, 0, .. request.ToBytes()]);

    private ServerOptions Options() => new() { Log = new(_ => { }, faults.Add), ResidentsHaveHabits = false };

    /// <summary>
    /// The key must be the one the request was made with, and it is exported separately because the
    /// certificate's PEM holds just the public half. The dates run from 1970 to 2170, so the
    /// certificate is valid whenever the test runs.
    /// </summary>
    private string CertificateFile(CertificateRequest request, AsymmetricAlgorithm key)
    {
        using var certificate = request.CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(200));
        string file = Path.Combine(folder, "own.pem");
        File.WriteAllText(file, $"{certificate.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}");
        return file;
    }

    /// <summary>
    /// A slot is asked for by a signed-in player, so a new guest is made and authenticated on the
    /// same socket first.
    /// </summary>
    private async Task<BeginUploadRes> BeginClip(ClientWebSocket socket)
    {
        string token = (await Call<NewGuestRes>(socket, new NewGuestReq())).AuthToken!;
        await Call<AuthenticateRes>(socket, new AuthenticateReq { AuthToken = token });
        return await Call<BeginUploadRes>(socket, new BeginUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_VOICE });
    }

    /// <returns>Where it can be fetched.</returns>
    private async Task<Uri> EndClip(ClientWebSocket socket, BeginUploadRes slot) => new((await Call<FinalizeUploadRes>(
        socket, new FinalizeUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_VOICE, ObjectUID = slot.ObjectUID })).FinalURL!);

    private ServerHost Start(Uri? listen = null) => new(folder, Options(), listen ?? AnyPort);

    private async Task<ClientWebSocket> Connect(ServerHost host)
    {
        var socket = new ClientWebSocket { Options = { Proxy = null } };
        await socket.ConnectAsync(new Uri(host.Address, ServerUrls.MainPath), patience.Token);
        return socket;
    }

    /// <summary>
    /// An answer is recognised by the id of its request alone, and other frames read meanwhile are
    /// thrown away. So there should be one call at a time on a socket.
    /// </summary>
    private async Task<T> Call<T>(WebSocket socket, TBase request) where T : TBase, new()
    {
        await socket.SendAsync(Frame(request), WebSocketMessageType.Binary, endOfMessage: true, patience.Token);
        byte[] id = Frame(request)[..Messages.IdLength], answer;
        // If the server closes, the answer is null, its span is empty and doesn't match, and the
        // next receive throws because the socket has already had its close.
        do answer = (await Receive(socket))!;
        while (!answer.AsSpan().StartsWith(id));
        return Records.Read<T>(answer[(Messages.IdLength + Messages.CallHeaderLength)..]);
    }

    /// <summary>Null when the server has closed the socket.</summary>
    private async Task<byte[]?> Receive(WebSocket socket)
    {
        var buffer = new byte[1 << 20];
        for (int length = 0; ;)
        {
            // A message may come in several parts, and each goes behind the last: 60,000 bytes and
            // then 5,000 fill the buffer up to 65,000.
            var part = await socket.ReceiveAsync(buffer.AsMemory(length), patience.Token);
            if (part.MessageType == WebSocketMessageType.Close) return null;
            length += part.Count;
            if (part.EndOfMessage) return buffer[..length];
        }
    }

    /// <summary>Whoever wants to wait need not, for the first few times.</summary>
    private sealed class HastyTime : TimeProvider
    {
        private readonly List<double> minutes = [];
        /// <summary>
        /// Without this option the waiting test could go on inside SetResult, on the host's thread
        /// in the middle of CreateTimer.
        /// </summary>
        private readonly TaskCompletionSource<double[]> pauses = new(TaskCreationOptions.RunContinuationsAsynchronously);

        /// <summary>In minutes.</summary>
        public Task<double[]> Pauses => pauses.Task;

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            minutes.Add(dueTime.TotalMinutes);
            // Equality and not "at least", because a second SetResult would throw when the seventh
            // timer is made.
            if (minutes.Count == 6) pauses.SetResult([.. minutes]);
            // The result is set before this line, so the first five timers fire at once while the
            // sixth and later ones wait their real time. Otherwise the host would go round without
            // a pause.
            return base.CreateTimer(callback, state, pauses.Task.IsCompleted ? dueTime : TimeSpan.Zero, period);
        }
    }
}
