using System.Diagnostics;
using System.IO.Compression;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using DataMainServer.Auth;
using DataMainServer.DataUploadService;
using DataMainServer.System;
using WireRecords;

namespace LocalServer.Tests;

/// <summary>The server with a real folder, port and thread.</summary>
public sealed class ServerHostTests : IDisposable
{
    private static readonly Uri AnyPort = new("ws://127.0.0.1:0");

    private readonly string folder = Directory.CreateTempSubdirectory("server-").FullName;
    private readonly List<string> faults = [];
    private readonly CancellationTokenSource patience = new(TimeSpan.FromMinutes(5));

    private string DatabasePath => Path.Combine(folder, "server.db");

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
            var stopping = Task.Run(host.Dispose, patience.Token);

            TBase? last = null;
            while (await Receive(socket) is { } frame) last = Messages.ReadPush(frame, isOfTables: false);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, patience.Token);
            Assert.IsType<ServerUpcomingRestartEvt>(last);
            await stopping;
        }
        Assert.DoesNotContain(token, File.ReadAllText(DatabasePath));

        using var again = Start();
        using var later = await Connect(again);
        Assert.Equal(userId, (await Call<AuthenticateRes>(later, new AuthenticateReq { AuthToken = token })).UserRep!.UserId);
        Assert.Empty(faults);
    }

    [Fact]
    public async Task A_client_that_never_ends_its_message_is_dropped_and_holds_up_nobody()
    {
        using var host = Start();
        using var endless = await Connect(host);
        await Assert.ThrowsAsync<WebSocketException>(async () =>
        {
            while (true) await endless.SendAsync(new byte[100_000], WebSocketMessageType.Binary, endOfMessage: false, patience.Token);
        });
        using var other = await Connect(host);
        Assert.NotNull((await Call<NewGuestRes>(other, new NewGuestReq())).AuthToken);
    }

    [Fact]
    public async Task The_longest_clip_goes_up_and_comes_down_over_HTTP_and_only_a_piece_of_it_waits_for_who_reads_slowly()
    {
        using var host = Start();
        using var socket = await Connect(host);
        using var web = new HttpClient(new HttpClientHandler { UseProxy = false });
        var slot = await BeginClip(socket);
        byte[] clip = RandomNumberGenerator.GetBytes(Uploads.MostBytes);
        for (int i = 0; i < clip.Length; i += 20) clip[i] = 0x80;

        Assert.Equal((413, 200, 403), (await Put([.. clip, 1]), await Put(clip), await Put(clip)));
        var address = await EndClip(socket, slot);
        Assert.Equal(clip, await web.GetByteArrayAsync(address, patience.Token));

        using var slow = new TcpClient { ReceiveBufferSize = 4096 };
        await slow.ConnectAsync("127.0.0.1", host.Address.Port);
        string request = $"GET {address.PathAndQuery} HTTP/1.1\r\nHost: localhost\r\nConnection: close\r\n\r\n";
        await slow.GetStream().WriteAsync(Encoding.ASCII.GetBytes(request), patience.Token);
        while (slow.Available == 0) await Task.Delay(1, patience.Token);
        await Task.Delay(500);
        // What had left by then is still the clip.
        using (var file = File.OpenWrite(Path.Combine(folder, "uploads", slot.ObjectUID!))) file.Write(new byte[clip.Length]);
        using var got = new MemoryStream();
        await slow.GetStream().CopyToAsync(got, patience.Token);
        Assert.InRange(got.Length, clip.Length, clip.Length + 1000);
        Assert.InRange(got.ToArray().AsSpan().TrimEnd((byte)0).Length, 1, 500_000);
        Assert.Empty(faults);

        async Task<int> Put(byte[] body) =>
            (int)(await web.PutAsync(slot.PresignedURL, new ByteArrayContent(body), patience.Token)).StatusCode;
    }

    /// <summary>Two hundred lines that had long read a picture once cut off every clip that was sent slowly from their address.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task What_is_fetched_takes_no_room_from_a_clip_once_it_is_read(bool isRead)
    {
        using var host = Start();
        using var socket = await Connect(host);
        using var web = new HttpClient(new HttpClientHandler { UseProxy = false });
        var slot = await BeginClip(socket);
        byte[] picture = new byte[60_000];
        await web.PutAsync(slot.PresignedURL, new ByteArrayContent(picture), patience.Token);
        string path = (await EndClip(socket, slot)).PathAndQuery;
        string free = new Uri((await BeginClip(socket)).PresignedURL!).PathAndQuery;

        List<TcpClient> fetching = [];
        for (int i = 0; i < 60; i++)
        {
            fetching.Add(Ask($"GET {path}"));
            if (isRead) await fetching[i].GetStream().ReadExactlyAsync(new byte[picture.Length], patience.Token);
        }
        bool isOneCutOff = await IsOneCutOff();
        // The server learns a moment later that all is read.
        for (var watch = Stopwatch.StartNew(); isRead && isOneCutOff && watch.Elapsed < TimeSpan.FromSeconds(30);) isOneCutOff = await IsOneCutOff();
        Assert.Equal(!isRead, isOneCutOff);
        fetching.ForEach(line => line.Dispose());

        async Task<bool> IsOneCutOff()
        {
            List<TcpClient> sending = [.. Enumerable.Range(0, 36).Select(_ => Ask($"PUT {free}", $"Content-Length: {Uploads.MostBytes}\r\n"))];
            // All but the last byte. Whoever has no room for it has no line any more.
            byte[] most = new byte[Uploads.MostBytes - 1];
            foreach (var line in sending) await Record.ExceptionAsync(() => line.GetStream().WriteAsync(most, patience.Token).AsTask());
            bool isOneCutOff =
                SpinWait.SpinUntil(() => sending.Exists(line => line.Client.Poll(0, SelectMode.SelectRead)), TimeSpan.FromSeconds(isRead ? 0.2 : 8));
            sending.ForEach(line => line.Dispose());
            return isOneCutOff;
        }

        TcpClient Ask(string what, string headers = "")
        {
            var line = new TcpClient { ReceiveBufferSize = isRead ? 100_000 : 4096 };
            line.Connect("127.0.0.1", host.Address.Port);
            line.GetStream().Write(Encoding.ASCII.GetBytes($"{what} HTTP/1.1\r\nHost: localhost\r\n{headers}\r\n"));
            return line;
        }
    }

    /// <summary>Strangers once took all the room for uploads by announcing some, and whoever sent one at that time was cut off.</summary>
    [Theory]
    [InlineData("PUT /uploads?key=x", Uploads.MostBytes, 50, "403")]
    [InlineData("POST /push", Uploads.MostBytes, 50, "413")]
    [InlineData("POST /test-network/enter", 300_000, 150, "")]
    public async Task What_strangers_announce_takes_no_room_from_a_clip(string what, int bytes, int lines, string status)
    {
        using var host = Start();
        using var socket = await Connect(host);
        string path = new Uri((await BeginClip(socket)).PresignedURL!).PathAndQuery;
        byte[] half = new byte[Uploads.MostBytes / 2];
        using var clip = Announce($"PUT {path}", Uploads.MostBytes);
        await clip.GetStream().WriteAsync(half, patience.Token);
        await Task.Delay(300);

        List<TcpClient> strangers = [.. Enumerable.Range(0, lines).Select(_ => Announce(what, bytes))];
        foreach (var line in strangers) await Record.ExceptionAsync(() => line.GetStream().WriteAsync(half.AsMemory(0, 20_000), patience.Token).AsTask());
        if (status.Length > 0) Assert.All(strangers, line => Assert.Equal(status, StatusOf(line)));
        else await Task.Delay(1000);
        await clip.GetStream().WriteAsync(half, patience.Token);
        Assert.Equal("200", StatusOf(clip));
        strangers.ForEach(line => line.Dispose());

        TcpClient Announce(string request, int length)
        {
            var line = new TcpClient("127.0.0.1", host.Address.Port) { ReceiveTimeout = 30_000 };
            line.Client.Send(Encoding.ASCII.GetBytes($"{request} HTTP/1.1\r\nHost: localhost\r\nContent-Length: {length}\r\n\r\n"));
            return line;
        }

        static string StatusOf(TcpClient line)
        {
            byte[] answer = new byte[12];
            line.GetStream().ReadExactly(answer);
            return Encoding.ASCII.GetString(answer)[9..];
        }
    }

    /// <summary>A megabyte of broken letters once held up everybody for a tenth of a second.</summary>
    [Fact]
    public async Task A_body_beyond_what_its_route_needs_is_refused_before_it_has_come()
    {
        using var host = Start();
        using var web = new HttpClient(new HttpClientHandler { UseProxy = false }) { BaseAddress = host.Address };
        // The longest of each that anybody has reason to send.
        var order = new PurchaseOrder(new('+', 60), new('+', 64), new byte[19]) { Token = new('+', 43), Age = TimeSpan.MaxValue };
        byte[] login = JsonSerializer.SerializeToUtf8Bytes(new { Name = new string('ä', 40), Password = new string('ä', 128) });
        Assert.Equal(200, await Post("/push", Encoding.UTF8.GetBytes(new string('ä', 256))));
        Assert.Equal(401, await Post(PurchaseOrder.Route, JsonSerializer.SerializeToUtf8Bytes(order)));
        Assert.Equal(422, await Post("/test-network/enter", login));

        foreach (string route in new[] { "/push", "/test-network/me", "/test-network/me/picture", "/test-network/leave", PurchaseOrder.Route })
        {
            using var line = new TcpClient("127.0.0.1", host.Address.Port) { ReceiveTimeout = 30_000 };
            line.Client.Send(Encoding.ASCII.GetBytes($"POST {route} HTTP/1.1\r\nHost: localhost\r\nContent-Length: 5000\r\n\r\n"));
            byte[] answer = new byte[12];
            line.GetStream().ReadExactly(answer);
            Assert.Equal("HTTP/1.1 413", Encoding.ASCII.GetString(answer));
        }

        async Task<int> Post(string route, byte[] body) =>
            (int)(await web.PostAsync(route, new ByteArrayContent(body), patience.Token)).StatusCode;
    }

    /// <summary>A line that had been read quickly once left nine megabytes in the kernel, which no crowd counts.</summary>
    [Fact]
    public async Task Little_waits_of_what_is_sent_while_the_server_reads_nothing()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only there it is known how much the other side keeps.");
        using var host = Start();
        using var line = new TcpClient { ReceiveBufferSize = 4096 };
        await line.ConnectAsync("127.0.0.1", host.Address.Port);
        const int Body = 1_000_000;
        using var socket = await Connect(host);
        for (int i = 0; i < 20; i++)
        {
            string path = new Uri((await BeginClip(socket)).PresignedURL!).PathAndQuery;
            line.Client.Send(Encoding.ASCII.GetBytes($"PUT {path} HTTP/1.1\r\nHost: localhost\r\nContent-Length: {Body}\r\n\r\n"));
            line.Client.Send(new byte[Body]);
            Assert.NotEqual(0, await line.Client.ReceiveAsync(new byte[1000], patience.Token));
        }
        // He reads none of the answer, and so nothing more is read from him.
        line.Client.Send("GET /bundles/Desktop/city12 HTTP/1.1\r\nHost: localhost\r\n\r\n"u8);
        await Task.Delay(300);
        (line.SendBufferSize, line.Client.Blocking) = (16_384, false);
        int taken = 0;
        for (var idle = Stopwatch.StartNew(); idle.Elapsed < TimeSpan.FromSeconds(0.7) && taken < Body; await Task.Delay(1))
        {
            int sent = line.Client.Send(new byte[10_000], SocketFlags.None, out _);
            if (sent > 0) idle.Restart();
            taken += sent;
        }
        Assert.InRange(taken, 0, 400_000);
    }

    [Fact]
    public async Task A_seasons_city_comes_over_HTTP_as_its_catalogue_lists_it()
    {
        using var host = Start();
        using var web = new HttpClient(new HttpClientHandler { UseProxy = false });
        string bundles = $"http://{host.Address.Authority}/bundles/Desktop/";
        var listed = JsonNode.Parse(await web.GetStringAsync(bundles + "catalog.json", patience.Token))!["BundlesByAssetBundleName"]!;
        using var archive = new ZipArchive(new MemoryStream(await web.GetByteArrayAsync(bundles + "city12", patience.Token)));
        Assert.Equal((string?)listed["city12"]!["AssetPaths"]![0], Assert.Single(archive.Entries).FullName);
    }

    [Fact]
    public async Task Beyond_this_machine_it_listens_only_with_a_certificate()
    {
        Assert.Contains("this machine only", Assert.Throws<StartFailure>(() => Start(new Uri("ws://0.0.0.0:0"))).Message);
        Assert.Contains("needs a certificate", Assert.Throws<StartFailure>(() => Start(new Uri("wss://127.0.0.1:0"))).Message);

        using var key = ECDsa.Create();
        string file = CertificateFile(new("CN=localhost", key, HashAlgorithmName.SHA256), key);
        using var certificate = X509CertificateLoader.LoadCertificateFromFile(file);
        using var host = new ServerHost(folder, Options(), new Uri("wss://127.0.0.1:0"), file);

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
        File.WriteAllText(file, "half wri");
        while (faults.Count == 0) await Task.Delay(100, patience.Token);
        Assert.Equal("CN=first", await Shown());
        CertificateFile(new("CN=second", key, HashAlgorithmName.SHA256), key);
        while (await Shown() != "CN=second") await Task.Delay(500, patience.Token);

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
        using var middle = Request("CN=middle", middleKey, isAuthority: true).Create(root, from, until, [1]).CopyWithPrivateKey(middleKey);
        using var own = Request("CN=localhost", key, isAuthority: false).Create(middle, from, until, [2]);
        string file = Path.Combine(folder, "own.pem");
        File.WriteAllText(file, $"{own.ExportCertificatePem()}\n{middle.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}");
        using var host = new ServerHost(folder, Options(), new Uri("wss://127.0.0.1:0"), file);

        using var line = new TcpClient();
        await line.ConnectAsync(IPAddress.Loopback, host.Address.Port, patience.Token);
        await using var encrypted = new SslStream(line.GetStream());
        var policy = new X509ChainPolicy { TrustMode = X509ChainTrustMode.CustomRootTrust, RevocationMode = X509RevocationMode.NoCheck };
        policy.CustomTrustStore.Add(root);
        await encrypted.AuthenticateAsClientAsync(new() { TargetHost = "localhost", CertificateChainPolicy = policy }, patience.Token);

        static CertificateRequest Request(string name, ECDsa key, bool isAuthority)
        {
            var request = new CertificateRequest(name, key, HashAlgorithmName.SHA256);
            request.CertificateExtensions.Add(new X509BasicConstraintsExtension(isAuthority, false, 0, true));
            return request;
        }
    }

    /// <summary>Each hello makes the server sign, which took strangers nothing and the players a second.</summary>
    [Fact]
    public async Task Whoever_comes_goes_before_a_flood_of_hellos()
    {
        Assert.SkipWhen(OperatingSystem.IsMacOS(), "It has one address for itself.");
        using var key = RSA.Create(4096);
        string file = CertificateFile(new("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1), key);
        using var host = new ServerHost(folder, Options(), new Uri("wss://127.0.0.1:0"), file);
        var flood = Enumerable.Range(0, 150).Select(_ => Greet("127.0.0.1")).ToList();
        await Task.WhenAny(flood);
        await Greet("127.0.0.2");
        // In their line he would come last.
        Assert.InRange(flood.Count(one => one.IsCompletedSuccessfully), 1, 120);
        // On a slow machine the last of them stand there for too long, and are sent away.
        await Task.WhenAll(flood).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);

        async Task Greet(string from)
        {
            using var line = new TcpClient(new IPEndPoint(IPAddress.Parse(from), 0));
            await line.ConnectAsync(IPAddress.Loopback, host.Address.Port, patience.Token);
            await using var encrypted = new SslStream(line.GetStream(), false, (_, _, _, _) => true);
            await encrypted.AuthenticateAsClientAsync("localhost");
        }
    }

    /// <summary>
    /// In newer ones he chooses numbers that took the server a tenth of a second. Where the system's own settings allow none, as on some machines,
    /// nothing else would show it.
    /// </summary>
    [Fact]
    public async Task Who_comes_cannot_choose_how_dear_his_handshake_is()
    {
        using var key = ECDsa.Create();
        string file = CertificateFile(new("CN=localhost", key, HashAlgorithmName.SHA256), key);
        using var host = new ServerHost(folder, Options(), new Uri("wss://127.0.0.1:0"), file);
        Assert.Equal(SslProtocols.Tls12, await Greet(SslProtocols.None));
        await Assert.ThrowsAnyAsync<Exception>(() => Greet(SslProtocols.Tls13));

        async Task<SslProtocols> Greet(SslProtocols protocols)
        {
            using var line = new TcpClient();
            await line.ConnectAsync(IPAddress.Loopback, host.Address.Port, patience.Token);
            await using var encrypted = new SslStream(line.GetStream(), false, (_, _, _, _) => true);
            await encrypted.AuthenticateAsClientAsync("localhost", null, protocols, checkCertificateRevocation: false);
            return encrypted.SslProtocol;
        }
    }

    /// <summary>Thousands of long ones that never ended took more memory than there was.</summary>
    [Fact]
    public async Task A_hello_over_several_records_is_not_read()
    {
        using var key = ECDsa.Create();
        string file = CertificateFile(new("CN=localhost", key, HashAlgorithmName.SHA256), key);
        using var host = new ServerHost(folder, Options(), new Uri("wss://127.0.0.1:0"), file);
        using var said = new MemoryStream();
        await using var client = new SslStream(said);
        await Assert.ThrowsAnyAsync<IOException>(() => client.AuthenticateAsClientAsync("localhost"));
        byte[] hello = said.ToArray(), kind = hello[..3];
        const int Head = 5, Part = 50;
        Assert.Equal(kind[0], await Send(hello));
        int rest = hello.Length - Head - Part;
        Assert.Null(await Send([.. kind, 0, Part, .. hello[Head..(Head + Part)], .. kind, (byte)(rest >> 8), (byte)rest, .. hello[(Head + Part)..]]));

        async Task<byte?> Send(byte[] bytes)
        {
            using var line = new TcpClient();
            await line.ConnectAsync(IPAddress.Loopback, host.Address.Port, patience.Token);
            byte[] answer = new byte[1];
            try
            {
                await line.GetStream().WriteAsync(bytes, patience.Token);
                return await line.GetStream().ReadAsync(answer, patience.Token) > 0 ? answer[0] : null;
            }
            catch (IOException)
            {
                return null;
            }
        }
    }

    /// <summary>Four hundred lines that only changed their keys without end once kept everybody's moves waiting for ten seconds.</summary>
    [Fact]
    public async Task What_comes_beneath_the_encryption_is_paid_for()
    {
        using var key = ECDsa.Create();
        string file = CertificateFile(new("CN=localhost", key, HashAlgorithmName.SHA256), key);
        using var host = new ServerHost(folder, Options(), new Uri("wss://127.0.0.1:0"), file);
        using var line = new TcpClient();
        await line.ConnectAsync(IPAddress.Loopback, host.Address.Port, patience.Token);
        await using var encrypted = new SslStream(line.GetStream(), false, (_, _, _, _) => true);
        await encrypted.AuthenticateAsClientAsync("localhost");
        // A place's purse holds eight thousand, and fills by a thousand a second.
        const int Pieces = 12_000;
        var time = Stopwatch.StartNew();
        string beginning = $"POST /test-network/enter HTTP/1.1\r\nHost: localhost\r\nContent-Length: {Pieces}\r\n\r\n";
        await encrypted.WriteAsync(Encoding.ASCII.GetBytes(beginning), patience.Token);
        for (int i = 0; i < Pieces; i++) await encrypted.WriteAsync(new byte[1], patience.Token);
        await encrypted.ReadExactlyAsync(new byte[1], patience.Token);
        Assert.InRange(time.Elapsed.TotalSeconds, 3, 60);
    }

    [Fact]
    public void One_server_holds_a_folder_and_it_keeps_its_port_unless_that_is_taken()
    {
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        int taken = ((IPEndPoint)other.LocalEndpoint).Port;
        string portFile = Path.Combine(folder, "port");
        File.WriteAllText(portFile, $"{taken}");
        using (var host = new ServerHost(folder, Options()))
        {
            Assert.NotEqual(taken, host.Address.Port);
            Assert.Equal($"{host.Address.Port}", File.ReadAllText(portFile));
            Assert.Equal($"Another server is using the folder {folder}.", Assert.Throws<StartFailure>(() => Start()).Message);
            // Under this machine's other names somebody else may listen on the same port, and would hear what opens the account.
            foreach (string name in (string[])["127.0.0.1", "localhost", "[::1]"]) Assert.Equal(host.Address, Find($"ws://{name}:{host.Address.Port}"));
            Assert.Null(Find($"ws://127.0.0.1:{taken}"));
            Assert.Null(Find($"wss://friend.example:{host.Address.Port}"));
        }

        Assert.False(File.Exists(Path.Combine(folder, "address")));
        other.Stop();
        File.WriteAllText(portFile, $"{taken}");
        using var again = new ServerHost(folder, Options());
        Assert.Equal(taken, again.Address.Port);

        Uri? Find(string address) => ServerFolder.FindServer(folder, new Uri(address));
    }

    /// <summary>Who started both at once was a stranger at his own server; and somebody else may listen where that was the last time.</summary>
    [Theory]
    [InlineData("ws://127.0.0.1:5002"), InlineData("ws://127.0.0.1:5003")]
    public async Task A_server_that_is_just_starting_is_found_once_it_says_where_it_listens(string address)
    {
        var former = new Uri("ws://127.0.0.1:5002");
        using (var last = new ServerFolder(folder)) last.NoteAddress(former);
        using var starting = new ServerFolder(folder);
        var found = Task.Run(() => ServerFolder.FindServer(folder, former));
        await Task.Delay(500, patience.Token);
        Assert.False(found.IsCompleted);
        Assert.Null(ServerFolder.FindServer(folder, former, waits: false));
        starting.NoteAddress(new Uri(address));
        Assert.Equal(address == "ws://127.0.0.1:5002" ? former : null, await found.WaitAsync(patience.Token));
    }

    [Fact]
    public void A_damaged_database_is_set_aside_and_so_is_the_next()
    {
        Start().Dispose();
        byte[] scarred = File.ReadAllBytes(DatabasePath);
        scarred.AsSpan(scarred.Length / 2, 20_000).Fill(0xEE);
        foreach (byte[] damaged in new[] { scarred, "This was never a database."u8.ToArray() })
        {
            File.WriteAllBytes(DatabasePath, damaged);
            Start().Dispose();
        }

        Assert.Equal(scarred, File.ReadAllBytes(DatabasePath + ".damaged"));
        Assert.Equal("This was never a database.", File.ReadAllText(DatabasePath + ".damaged2"));
        Assert.Equal(2, faults.Count(fault => fault.StartsWith("The server's database is damaged", StringComparison.Ordinal)));
    }

    [Fact]
    public void The_database_of_a_newer_version_is_left_alone()
    {
        using var server = new TestServer();
        server.Do<Database>(db => db.Run($"UPDATE schema_steps SET done = done + 1"));
        Assert.Contains("newer version", Assert.Throws<StartFailure>(() => server.Restart()).Message);
    }

    private static byte[] Frame(TBase request) => Messages.Frame(Messages.Of(request.GetType()).Id, [0, 0, 0, .. request.ToBytes()]);

    private ServerOptions Options() => new() { Log = new(_ => { }, faults.Add), ResidentsHaveHabits = false };

    private string CertificateFile(CertificateRequest request, AsymmetricAlgorithm key)
    {
        using var certificate = request.CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(200));
        string file = Path.Combine(folder, "own.pem");
        File.WriteAllText(file, $"{certificate.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}");
        return file;
    }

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
        await socket.ConnectAsync(new Uri(host.Address, Addresses.MainPath), patience.Token);
        return socket;
    }

    private async Task<T> Call<T>(WebSocket socket, TBase request) where T : TBase, new()
    {
        await socket.SendAsync(Frame(request), WebSocketMessageType.Binary, endOfMessage: true, patience.Token);
        byte[] id = Frame(request)[..Messages.IdLength], answer;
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
            var part = await socket.ReceiveAsync(buffer.AsMemory(length), patience.Token);
            if (part.MessageType == WebSocketMessageType.Close) return null;
            length += part.Count;
            if (part.EndOfMessage) return buffer[..length];
        }
    }
}
