using Kestova.Engine;
Log.Written += line => Console.WriteLine(line.Text + line.Exception);
using var host = new WindowHost("Cobble Ford");
host.Run(100);
